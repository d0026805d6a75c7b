/*
 * Shows the server's refusals and its yes-or-no questions, and sends the player's choice back. A
 * question brings an id and a list of typed values that mean nothing to this code: ReadValue keeps
 * each with its type byte, the callbacks of the dialog hold the list until the click, and Answer
 * writes it out again through AddValue. The two value methods must therefore stay mirror images.
 * One id is no real question: with it, both buttons end the program.
 */
namespace Marrowgate.Client;

// Refusals, and questions that the server asks about what the player wants to do.
public sealed partial class GameMgr
{
    Push[] QuestionPushes =>
    [
        new("SCLogic_ErrorTip", OnErrorTip),
        new("SCLogic_BehaviorAffirm", OnBehaviorAffirm),
    ];

    const int ForcedQuit = 10000;

    /// <summary>A value that goes back to the server as it came.</summary>
    public sealed record DataType(byte _type, object? _value);

    void OnErrorTip(ProtocolBytes proto)
    {
        int kind = proto.GetInt();
        string text = proto.GetString();
        if (kind == 1)
            XFTip(text);
        else
            TipssPanel.Tell(text);
    }

    void OnBehaviorAffirm(ProtocolBytes proto)
    {
        string text = proto.GetString();
        int id = proto.GetInt();
        int tipType = proto.GetInt();
        // The smallest entry is one byte: a type that ReadValue doesn't know, with no value behind
        // it.
        var values = proto.GetList(1, ReadValue);
        if (id == ForcedQuit)
        {
            // Without a dialog there is no button to set, so the program goes on running.
            if (TipssPanel.Open(TipssPanel.Matter.ForcedQuit, text) is not { } last)
                return;
            last.OnClickYes = _ => QuitByForce("强制退出游戏");
            last.OnClickNo = _ => QuitByForce("强制推出游戏");
            return;
        }
        // A yes is reported in each case, a no only for tipType 1; otherwise the server hears
        // nothing of the refusal.
        TipssPanel.Ask(text, () => Answer("CSLogic_BehaviorAffirm", id, values), () =>
        {
            if (tipType == 1)
                Answer("CSLogic_BehaviorCancel", id, values);
        });
    }

    static void QuitByForce(string line)
    {
        Log.Error(line);
        Stage.Current.Host.Quit();
    }

    static void Answer(string name, int id, List<DataType> values)
    {
        var answer = Request(name);
        answer.AddInt(id);
        answer.AddInt(values.Count);
        foreach (var value in values)
            AddValue(answer, value);
        NetMgr.srvConn.Send(answer);
    }

    /// <summary>
    /// The arms share no common type, so each value is boxed with exactly the type it was read as,
    /// and AddValue chooses its writer by that. An unknown type gives null and takes no bytes
    /// beyond its own.
    /// </summary>
    static DataType ReadValue(ProtocolBytes p)
    {
        byte type = p.GetByte();
        return new(type, type switch
        {
            1 => p.GetString(),
            2 => p.GetByte(),
            3 => p.GetShort(),
            4 => p.GetUShort(),
            5 => p.GetInt(),
            6 => p.GetUInt(),
            7 => p.GetLong(),
            8 => p.GetULong(),
            9 => p.GetFloat(),
            _ => null,
        });
    }

    /// <summary>
    /// Type 3 with the short 7 goes out as the byte 3 and then the short 7. A null matches no case,
    /// so that only the type byte is written, just as it was read.
    /// </summary>
    static void AddValue(ProtocolBytes message, DataType value)
    {
        message.AddByte(value._type);
        switch (value._value)
        {
            case string text:
                message.AddString(text);
                break;
            case byte number:
                message.AddByte(number);
                break;
            case short number:
                message.AddShort(number);
                break;
            case ushort number:
                message.AddUShort(number);
                break;
            case int number:
                message.AddInt(number);
                break;
            case uint number:
                message.AddUInt(number);
                break;
            case long number:
                message.AddLong(number);
                break;
            case ulong number:
                message.AddULong(number);
                break;
            case float number:
                message.AddFloat(number);
                break;
        }
    }
}
