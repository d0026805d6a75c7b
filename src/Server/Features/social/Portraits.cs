/*
 * Lets players choose a head and a frame, and buy frames. Which heads and frames a player may wear
 * is worked out anew for each request, from their heroes, the prop table and BoughtFrames. Wear
 * and Buy both check against those same lists that SendChoice shows, so what is offered and what
 * is accepted can't drift apart.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>
    /// Only frames that were paid for. Those without a price count as owned without being listed
    /// here.
    /// </summary>
    public List<int> BoughtFrames { get; set; } = [];
}

/// <summary>A lord wears the head of one of their heroes, in a frame that rubies buy.</summary>
public sealed class Portraits(Game game) : Feature(game)
{
    /// <summary>
    /// Props with ids from 6000 to 6999, both included, are taken for frames.
    /// </summary>
    const int FirstHead = 1, FirstFrame = 6000, LastFrame = 6999;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetHeadImgInfo", (player, _) => SendChoice(player));
        // Head and frame are changed by separate requests, but Wear takes both, so each passes the
        // other as it is now.
        on.On("CSLogic_ChangeHeadImg", (player, request) => Wear(player, request.GetInt(), player.HeadFrame));
        on.On("CSLogic_ChangeHeadBox", (player, request) => Wear(player, player.HeadPicture, request.GetInt()));
        on.On("CSLogic_BuyHeadBox", (player, request) => Buy(player, request.GetInt()));
    }

    /// <summary>The one that is worn stays, also when its hero has left.</summary>
    static List<int> HeadsOf(Player player) => [.. player.Heroes.Select(hero => hero.HeroNum).Union([FirstHead, player.HeadPicture])];

    /// <summary>
    /// The first state that fits counts: worn, then free or bought, then for sale. A frame with
    /// price 0 that isn't worn is therefore Owned, even if BoughtFrames is empty.
    /// </summary>
    List<HeadFrameObj> FramesOf(Player player) =>
    [
        .. from info in Game.Tables.PropInfoDic.Values
           where info.id is >= FirstFrame and <= LastFrame
           let state = info.id == player.HeadFrame ? HeadFrameState.InUse : info.price < 1 || player.BoughtFrames.Contains(info.id) ? HeadFrameState.Owned : HeadFrameState.ForSale
           select new HeadFrameObj { ID = info.id, myState = state, Price = info.price, UnLockDes = state == HeadFrameState.ForSale ? "{购买后永久拥有}" : "{已解锁}" },
    ];

    /// <summary>
    /// Null when the id is outside the range of frames or not in the table.
    /// </summary>
    HeadFrameState? StateOf(Player player, int frame) => FramesOf(player).Find(offer => offer.ID == frame)?.myState;

    void SendChoice(Player player)
    {
        var message = player.Message("SCLogic_HeadImgDate");
        message.AddList(HeadsOf(player), message.AddInt);
        message.AddList(FramesOf(player), frame => frame.Write(message));
        player.Send(message);
    }

    void Wear(Player player, int head, int frame)
    {
        // Both halves are checked, also the one that stays the same. An unknown frame has the
        // state null, which fits neither pattern, and so is refused like one that isn't owned.
        if (Refuses(player, HeadsOf(player).Contains(head) && StateOf(player, frame) is HeadFrameState.InUse or HeadFrameState.Owned ? null : "{尚未拥有}"))
            return;
        (player.HeadPicture, player.HeadFrame) = ((short)head, (short)frame);
        var message = player.Message("SCLogic_ChangeHeadImgBack");
        message.AddShort(player.HeadPicture);
        message.AddShort(player.HeadFrame);
        player.Send(message);
        Game.Letters.ShowAnew(player);
    }

    void Buy(Player player, int frame)
    {
        // Null stands for two things here: as a state it means there is no such frame, as a
        // refusal it means the purchase may go on.
        var refusal = StateOf(player, frame) switch { HeadFrameState.ForSale => null, null => "{该道具无法购买}", _ => "{已拥有}" };
        // Payment is tried only after the refusals, so nobody pays for a frame they already own.
        // If it fails, nothing is added. A bought frame isn't put on; that takes a request of its
        // own.
        if (Refuses(player, refusal) || !Game.Treasury.PayRubine(player, Game.Tables.PropInfoDic[frame].price))
            return;
        player.BoughtFrames.Add(frame);
        player.Send("SCLogic_BuyHeadBoxBack", frame);
    }
}
