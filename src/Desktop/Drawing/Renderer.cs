using System.Runtime.InteropServices;
using Marrowgate.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Marrowgate.Desktop;

/// <summary>
/// Passes a draw list on to the graphics card. It draws into a picture of its own, which stays from frame to frame, so
/// only what has changed is drawn; the window then shows that picture.
/// </summary>
sealed class Renderer(GraphicsDevice device) : IDisposable
{
    static readonly VertexDeclaration Corners = new(Marshal.SizeOf<Corner>(),
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    readonly SpriteEffect plain = new(device);
    readonly Effect grey = GreyEffect.Make(device);
    readonly SpriteBatch window = new(device);
    DynamicVertexBuffer? vertices;
    IndexBuffer? indices;
    /// <summary>On their way to a texture. A page goes in strips: room for a whole one would take 16 MB for good.</summary>
    readonly uint[] pixels = new uint[2048 * 128];

    const int ShowsToRelease = 2;

    /// <summary>MonoGame keeps the memory of a freed texture until two more frames have been shown, and a window at rest shows none.</summary>
    public int ShowsOwed { get; private set; }

    public GraphicsDevice Device => device;
    public DrawList List { get; } = new();
    public RenderTarget2D? Picture { get; private set; }

    /// <summary>False: the picture shows the scene already.</summary>
    public bool Draw(Stage stage)
    {
        MakePicture(stage.Host.ScreenSize);
        if (!List.Update(stage))
            return false;
        Upload();
        device.SetRenderTarget(Picture);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        foreach (var batch in List.Batches)
            Draw(batch);
        device.SetRenderTarget(null);
        return true;
    }

    void MakePicture(System.Numerics.Vector2 size)
    {
        var (width, height) = ((int)size.X, (int)size.Y);
        if (Picture is not null && Picture.Width == width && Picture.Height == height)
            return;
        Picture?.Dispose();
        Picture = new(device, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        List.Forget();
    }

    void Draw(Batch batch)
    {
        var texture = TextureOf(batch.Ink.Sheet);
        plain.CurrentTechnique.Passes[0].Apply();
        if (batch.Ink.Grey)
        {
            grey.Parameters["MatrixTransform"].SetValue(plain.Parameters["MatrixTransform"].GetValueMatrix());
            grey.CurrentTechnique.Passes[0].Apply();
        }
        device.Textures[0] = texture;           // only now: an effect puts its own there
        device.SamplerStates[0] = batch.Ink.Sheet.Repeats ? SamplerState.LinearWrap : SamplerState.LinearClamp;
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.First * 6, batch.Count * 2);
    }

    /// <summary>The same, but waits for pictures that are still being read.</summary>
    public void DrawWhole(Stage stage)
    {
        Draw(stage);
        while (Pages.Busy)
        {
            Pages.WaitForAll();
            Draw(stage);
        }
    }

    /// <summary>The next frame is drawn from nothing.</summary>
    public void Forget() => List.Forget();

    /// <summary>Returns when all that was asked for has been drawn.</summary>
    public void Finish() => Sdl.FinishDrawing();

    // ---- to the graphics card ----

    void Upload()
    {
        int room = Math.Max(1024, vertices?.VertexCount / 4 ?? 0);
        while (room < List.QuadCount)
            room *= 2;
        if (vertices is null || vertices.VertexCount < room * 4)
            MakeRoom(room);
        vertices!.SetData(List.Quads, 0, List.QuadCount, SetDataOptions.Discard);
    }

    void MakeRoom(int quads)
    {
        vertices?.Dispose();
        indices?.Dispose();
        vertices = new(device, Corners, quads * 4, BufferUsage.WriteOnly);
        indices = new(device, IndexElementSize.ThirtyTwoBits, quads * 6, BufferUsage.WriteOnly);
        var order = new int[quads * 6];
        for (int i = 0; i < quads; i++)
            ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4, i * 4 + 2, i * 4 + 3]).CopyTo(order.AsSpan(i * 6));
        indices.SetData(order);
    }

    /// <summary>Makes the texture of one page that has been read ahead. False: there is none.</summary>
    public bool UploadAhead()
    {
        if (Pages.TakeUnsent() is not { } sheet)
            return false;
        TextureOf(sheet);
        return true;
    }

    /// <summary>Else the first text holds up its frame.</summary>
    public void PrepareLetters() => TextureOf(List.Letters);

    Texture2D TextureOf(Sheet sheet)
    {
        var texture = (Texture2D?)sheet.Texture;
        if (texture is null)
        {
            sheet.Texture = texture = new(device, sheet.Width, sheet.Height);
            texture.Disposing += (_, _) => ShowsOwed = ShowsToRelease;
        }
        while (!sheet.Fresh.Empty)
        {
            var rows = sheet.Take(pixels);
            texture.SetData(0, new Rectangle(rows.Left, rows.Top, rows.Width, rows.Height), pixels, 0, rows.Width * rows.Height);
        }
        return texture;
    }

    // ---- to the window ----

    public void Show()
    {
        // Drivers without a graphics card ask for the size of the window only when drawing changes over to it.
        device.SetRenderTarget(Picture);
        device.SetRenderTarget(null);
        window.Begin(SpriteSortMode.Immediate, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None);
        window.Draw(Picture, Vector2.Zero, Color.White);
        window.End();
        ShowsOwed = Math.Max(0, ShowsOwed - 1);
    }

    /// <summary>Where there is no window to show frames in.</summary>
    public void ReleaseFreed()
    {
        for (; ShowsOwed > 0; ShowsOwed--)
            device.Present();
    }

    // ---- to files ----

    public byte[] Png() => Encode(SKEncodedImageFormat.Png, 100);
    public byte[] Jpeg() => Encode(SKEncodedImageFormat.Jpeg, 75);

    byte[] Encode(SKEncodedImageFormat format, int quality)
    {
        if (Picture is null)
            return [];
        using var bitmap = new SKBitmap(new SKImageInfo(Picture.Width, Picture.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var bytes = new byte[Picture.Width * Picture.Height * 4];
        Picture.GetData(bytes);
        bytes.CopyTo(bitmap.GetPixelSpan());
        using var data = bitmap.Encode(format, quality);
        return data.ToArray();
    }

    public void Dispose()
    {
        Finish();       // without a graphics card, threads that still draw when the screen is given up may wait for each other for ever
        Picture?.Dispose();
        vertices?.Dispose();
        indices?.Dispose();
        window.Dispose();
        plain.Dispose();
        grey.Dispose();
    }
}
