using System.Text.Json;

namespace Marrowgate.Client;

/// <summary>What a line of chat leads to: a troop, a battle or a room. A click sends these numbers, whatever the text says.</summary>
public sealed record ChatLink(int Kind, string Words, string Caption, ulong Id, int Channel)
{
    static readonly JsonSerializerOptions Fields = new() { IncludeFields = true };

    public static bool IsOne(int kind) => kind is ChatContent.Troop or ChatContent.Battle or ChatContent.Invitation;

    /// <summary>Null when the content isn't what its kind says.</summary>
    public static ChatLink? Read(int kind, string content)
    {
        try
        {
            if (kind == ChatContent.Invitation)
                return JsonSerializer.Deserialize<ShareRelicTeam>(content, Fields) is { } room ? new(kind, room.des, room.hyperlinks, (uint)room.teamId, 0) : null;
            return JsonSerializer.Deserialize<ShareInfo>(content, Fields) is { } share ? new(kind, share.des, share.hyperlinks, share.Id, share.channelId) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Writes the link after other words, and makes it work.</summary>
    public void ShowIn(MixText text, string before)
    {
        text.Content = Function.Instance.ReplaceUrl($"{before}_{Caption}_({Id},{Channel})");
        text.onHrefClick += _ => Follow();
    }

    void Follow()
    {
        if (Kind == ChatContent.Invitation && !MainPanel.MayLeave())
            return;
        var request = GameMgr.Request(Kind switch
        {
            ChatContent.Troop => "CSLogic_GetShareTroopsInfo",
            ChatContent.Battle => "CSLogic_GetShareBattleInfo",
            _ => "CSLogic_JoinFBTeam",
        });
        if (Kind == ChatContent.Invitation)
        {
            request.AddInt((int)Id);
            request.AddString("");      // the password
        }
        else
        {
            request.AddULong(Id);
            request.AddInt(Channel);
        }
        NetMgr.srvConn.Send(request);
    }
}
