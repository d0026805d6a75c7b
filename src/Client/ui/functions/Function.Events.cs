/*
 * Turns a kind of changed player value into a named event that carries the current values. They
 * are read from the player's record during the call, so the record has to be updated before
 * EventUpdate runs. The switch picks name and values, and Event_Manage then passes them on.
 */
namespace Marrowgate.Client;

public sealed partial class Function
{
    /// <summary>Every event carries so many values; those that it has no use for are empty.</summary>
    const int EventSlots = 10;

    /// <summary>Tells every open screen that a value of the player's has changed.</summary>
    public void EventUpdate(PlayerValue val)
    {
        (string Name, object[] Values)? changed = val switch
        {
            PlayerValue.HallSkin => ("MainCityFacade_Event", [Me.MainCityFacade]),
            PlayerValue.WallSkin => ("CityWallFacade_Event", [Me.CityWallFacade]),
            PlayerValue.Food => ("FoodCount_Event", [Me.FoodCount]),
            PlayerValue.Wood => ("WoodCount_Event", [Me.WoodCount]),
            PlayerValue.Stone => ("StoneCount_Event", [Me.StoneCount]),
            PlayerValue.Iron => ("IronCount_Event", [Me.IronCount]),
            PlayerValue.Resources => ("MainTopObj_Event", [Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount]),
            PlayerValue.Gold => ("Gold_Event", [Me.Gold]),
            PlayerValue.Rubies => ("Rubine_Event", [Me.Rubine]),
            PlayerValue.Vip => ("VIP_Event", [Me.VIPExp, Me.VIPUpExp, Me.VIPLv, Me.MaxHeroCount]),
            PlayerValue.Stamina => ("Vit_Event", [Me.Vit]),
            PlayerValue.SkillExperience => ("SkillExp_Event", [Me.SkillExp]),
            _ => null,
        };
        // A kind without a case above gives null and sends nothing.
        if (changed is not var (name, values))
            return;
        // Pads with nulls at the end: Resources fills slots 0 to 3 and leaves 4 to 9 null. Values
        // beyond the tenth would be cut off.
        Array.Resize(ref values, EventSlots);
        Event_Manage.Instance.DispatchListener(name, values);
    }
}
