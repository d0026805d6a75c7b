/*
 * Plays the show in which newly drawn heroes are dealt and revealed. OnShowing starts AniIE, which
 * deals a DrawnCard per number, lifts and reveals them together, and lets a five-star hero speak.
 * Its waits set the rhythm, and the click that dismisses the panel is wired at its very end, so
 * the show can't be cut short that way.
 */
namespace Marrowgate.Client;

/// <summary>New heroes: their cards lie face down, spread and turn over. Opens with the list of their numbers.</summary>
public sealed class GetHeroPanel : PanelBase<GetHeroPanel>
{
    const int FullHand = 5, Famous = 5, AboveCards = 5;
    const float Heaped = -230, Spread = 12, Few = -10, SpreadPerSecond = 1000;
    // The sounds are made to these times.
    const float SecondsToCards = 0.35f, SecondsToSound = 0.5f, SecondsToTurnFew = 0.23f, SecondsToTurnHand = 0.73f, SecondsToSpeech = 1.2f;

    readonly List<DrawnCard> cards = [];
    Node GetHeroObj = null!;

    List<int> getHeroNumList => (List<int>)args[0];
    Row Hand => GetHeroObj.Parent!.Need<Row>("");
    /// <summary>The last hero of five stars, or 0.</summary>
    int HasRare => cards.FindLast(card => card.Hero.rare == Famous)?.Hero.HeroNum ?? 0;

    internal override bool OthersWait => true;

    /// <summary>One that waits for its turn isn't the open one yet.</summary>
    internal override void Enter() { }

    public override void OnShowing()
    {
        // Enter is emptied above and its base version called here, which delays it until the panel
        // is shown.
        base.Enter();
        skin.GetAll<Shade>().First().Colour = Colour.Black.WithAlpha(PubPanel.instance is null ? 0.5f : 0);
        GetHeroObj = skin.Need("GetHeroList/Mask/Content/HeroObj");
        Run(AniIE());
        GameMgr.Instance.PutOffGoods();
    }

    IEnumerator<Wait> AniIE()
    {
        // Five or more cards start overlapped and fan out; fewer lie centred at a fixed gap.
        bool full = getHeroNumList.Count >= FullHand;
        Hand.Padding = (full ? Spread : 0, 0, full ? Spread : 0, 0);
        (Hand.Gap, Hand.Align, Hand.Grows) = (new(full ? Heaped : Few, 0), full ? Align.Left : Align.Centre, full);
        yield return Wait.Seconds(SecondsToCards);

        cards.AddRange(getHeroNumList.Select(Deal));
        // Either way the faces turn 0.73 seconds after dealing, 0.5 + 0.23 for a few cards. What
        // differs is when the sound starts, so FanOut runs alongside and isn't waited for.
        if (full)
            Run(FanOut());
        else
            yield return Wait.Seconds(SecondsToSound);
        // HasRare searches cards, so this has to follow the dealing.
        MusicMgr.Instance.PlayOneShot((full ? "getfivehero" : "getonehero") + (HasRare == 0 ? "_" : ""), 1);

        float toTurn = full ? SecondsToTurnHand : SecondsToTurnFew;
        cards.ForEach(card => card.Lift(toTurn));
        yield return Wait.Seconds(toTurn);
        cards.ForEach(card => card.Reveal(skin.Need("Lights/Rays")));

        if (HasRare != 0)
        {
            yield return Wait.Seconds(SecondsToSpeech);
            Speak();
        }
        PubPanel.instance?.Nest();
        skin.Need<Button>("").Clicked += Dismiss;
        skin.Need("Hint").Active = true;
    }

    void Dismiss()
    {
        PubPanel.instance?.BackCardPoolPage();
        ClosePanel();
    }

    DrawnCard Deal(int number)
    {
        // The row is named by the hero's number, by which Speak finds the bubble.
        var card = GetHeroObj.Row($"{number}").Add<DrawnCard>();
        card.LayDown(Function.Instance.GetHeroInfo(number));
        return card;
    }

    /// <summary>
    /// The gap goes from -230 to 12 at 1000 per second, which takes 0.242 seconds.
    /// </summary>
    IEnumerator<Wait> FanOut() =>
        Motion.Over((Spread - Heaped) / SpreadPerSecond, share => Hand.Gap = new(float.Lerp(Heaped, Spread, share), 0));

    void Speak()
    {
        // A "0" in either field means that there is nothing to say, so neither sound nor bubble
        // comes.
        if (!Data.Instance.HeroDesDic.TryGetValue(HasRare, out var voice) || voice.file_name == "0" || voice.call == "0")
            return;
        MusicMgr.Instance.Say($"Audio/Hero/{voice.file_name}/1");
        var bubble = Hand.Node.Need($"{HasRare}/TipImg");
        bubble.Active = true;
        bubble.Raise(AboveCards, takesPointer: false);
        bubble.Need<Text>("Text").Content = voice.call;
    }
}
