namespace Marrowgate.Client;

public sealed partial class Function
{
    /// <summary>Tells every open screen that a value of the player's has changed; val is its number in the server's message.</summary>
    public void EventUpdate(int val)
    {
        (string Name, object[] Values)? changed = val switch
        {
            1 => ("MainCityFacade_Event", [Me.MainCityFacade]),
            4 => ("FoodCount_Event", [Me.FoodCount]),
            5 => ("WoodCount_Event", [Me.WoodCount]),
            6 => ("StoneCount_Event", [Me.StoneCount]),
            7 => ("IronCount_Event", [Me.IronCount]),
            8 => ("MainTopObj_Event", [Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount]),
            13 => ("Gold_Event", [Me.Gold]),
            14 => ("Rubine_Event", [Me.Rubine]),
            15 => ("VIP_Event", [Me.VIPExp, Me.VIPUpExp, Me.VIPLv, Me.MaxHeroCount]),
            16 => ("Vit_Event", [Me.Vit]),
            17 => ("SkillExp_Event", [Me.SkillExp]),
            _ => null,
        };
        if (changed is var (name, values)) Event_Manage.Instance.DispatchListener(name, values);
    }
}
