using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Marrowgate.Desktop;

/// <summary>
/// Draws without colour. MonoGame takes effects only in the compiled form of its own tool, which runs on Windows alone, so
/// this writes that form (version 11) around the two shaders. The names of uniforms and attributes are those that it looks up.
/// </summary>
static class GreyEffect
{
    const string VertexShader = """
        uniform vec4 vs_uniforms_vec4[4];
        uniform vec4 posFixup;
        attribute vec4 vs_v0, vs_v1, vs_v2;
        varying vec4 vFrontColor, vTexCoord0;
        void main()
        {
            vec4 p = vs_v0 * mat4(vs_uniforms_vec4[0], vs_uniforms_vec4[1], vs_uniforms_vec4[2], vs_uniforms_vec4[3]);
            vFrontColor = vs_v1;
            vTexCoord0 = vs_v2;
            gl_Position = vec4(p.xy * vec2(1.0, posFixup.y) + posFixup.zw * p.w, 2.0 * p.z - p.w, p.w);
        }
        """;

    const string PixelShader = """
        uniform sampler2D ps_s0;
        varying vec4 vFrontColor, vTexCoord0;
        void main()
        {
            vec4 c = texture2D(ps_s0, vTexCoord0.xy) * vFrontColor;
            gl_FragColor = vec4(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.a);
        }
        """;

    const byte Matrix = 2, ObjectClass = 3, Single = 3, Texture2D = 7;

    public static Effect Make(GraphicsDevice device)
    {
        var file = new MemoryStream();
        var to = new BinaryWriter(file, Encoding.UTF8);
        to.Write("MGFX"u8);
        to.Write((byte)11);
        to.Write((byte)0);                      // OpenGL
        to.Write(0x47524559);                   // the key under which MonoGame keeps it
        to.Write(1);
        WriteBuffer(to, "vs_uniforms_vec4", size: 64, parameter: 0);
        to.Write(2);
        WritePixelShader(to);
        WriteVertexShader(to);
        to.Write(2);
        WriteParameter(to, Matrix, Single, "MatrixTransform", 4, 4);
        WriteParameter(to, ObjectClass, Texture2D, "Texture", 0, 0);
        WriteTechnique(to);
        to.Write("MGFX"u8);
        return new Effect(device, file.ToArray());
    }

    static void WriteBuffer(BinaryWriter to, string name, short size, int parameter)
    {
        to.Write(name);
        to.Write(size);
        to.Write(1);
        to.Write(parameter);
        to.Write((short)0);
    }

    static void WriteCode(BinaryWriter to, bool vertex, string code)
    {
        to.Write(vertex);
        to.Write("grey.fx");
        to.Write("main");
        to.Write(code.Length);
        to.Write(Encoding.ASCII.GetBytes(code));
    }

    static void WritePixelShader(BinaryWriter to)
    {
        WriteCode(to, vertex: false, PixelShader);
        to.Write((byte)1);                      // one sampler: its type, its two slots, no state of its own
        to.Write(new byte[4]);
        to.Write("ps_s0");
        to.Write((byte)1);                      // it belongs to the parameter "Texture"
        to.Write((byte)0);                      // no buffers
        to.Write((byte)0);                      // no attributes
    }

    static void WriteVertexShader(BinaryWriter to)
    {
        WriteCode(to, vertex: true, VertexShader);
        to.Write((byte)0);
        to.Write((byte)1);                      // buffer 0
        to.Write((byte)0);
        to.Write((byte)3);
        for (byte i = 0; i < 3; i++)            // position, colour, texture
        {
            to.Write("vs_v" + i);
            to.Write(i);
            to.Write((byte)0);
            to.Write((short)0);
        }
    }

    static void WriteParameter(BinaryWriter to, byte kind, byte type, string name, byte rows, byte columns)
    {
        to.Write(kind);
        to.Write(type);
        to.Write(name);
        to.Write("");
        to.Write(0);
        to.Write(rows);
        to.Write(columns);
        to.Write(0);
        to.Write(0);
        if (type == Single)
            to.Write(new byte[rows * columns * 4]);
    }

    static void WriteTechnique(BinaryWriter to)
    {
        to.Write(1);
        to.Write("Grey");
        to.Write(0);
        to.Write(1);                            // one pass: the second shader's vertices, the first one's pixels
        to.Write("");
        to.Write(0);
        to.Write(1);
        to.Write(0);
        to.Write(new byte[3]);                  // no states of its own
    }
}
