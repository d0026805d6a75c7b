namespace Marrowgate.Client;

/// <summary>On a place of a troop or of the wall: asks the server to put the hero there whose card is dropped on it.</summary>
public sealed class Drop_CardTroops : Component, IDrop
{
    const int WallPage = 3;
    static readonly string[] SlotNames = ["Card1", "Card2", "Card3"];

    /// <summary>2 the formation page, 3 the wall.</summary>
    public int PageVal;
    /// <summary>The place in the troop, 1 to 3.</summary>
    public int Post;

    public static bool IsSlot(Node? node) => SlotNames.Contains(node?.Name);

    /// <summary>0 when it is empty.</summary>
    public static int HeroIn(Node? slot) => slot?.Children.Select(CloneObj.IdOf).LastOrDefault(id => id != 0) ?? 0;

    public void OnDrop(Pointer eventData)
    {
        if (Drag.LiftedBy(eventData) is not { } card)
            return;
        int id = CloneObj.IdOf(card);
        if (PageVal == WallPage)
            PutOnWall(id);
        else if (PageVal == HeroPanel.TroopsPage && HeroPanel.instance is { } panel)
            Placing.Put(id, panel.GetTroopsVal(), Post);
    }

    /// <summary>A hero who stands on the wall already leaves his old place.</summary>
    void PutOnWall(int id)
    {
        var heroes = from name in SlotNames
                     let there = HeroIn(Node.Parent!.Find(name))
                     select name == Node.Name ? id : there == id ? 0 : there;
        GameMgr.Ask("CSLogic_SetWallHero", string.Join('_', heroes.Where(hero => hero != 0)));
    }
}
