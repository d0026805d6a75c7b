namespace Marrowgate.Shared;

/// <summary>An item stack.</summary>
public class Prop
{
    public int PropId;
    public int PropCount;

    public Prop() { }

    public Prop(int propId, int propCount)
    {
        PropId = propId;
        PropCount = propCount;
    }

    /// <summary>One stack for each item.</summary>
    public static List<Prop> Summed(IEnumerable<Prop> goods) =>
        [.. goods.GroupBy(prop => prop.PropId).Select(same => new Prop(same.Key, same.Sum(prop => prop.PropCount)))];
}

/// <summary>What an item is: anything that can be owned, from food to hero cards.</summary>
public sealed class PropInfo
{
    public int id;
    public string icon = "m_1001";
    public string name = "?";
    /// <summary>1 to 6; picks the frame.</summary>
    public int rare = 1;
    /// <summary>Page of the bag: 1 resources, 2 speed-ups, 3 others, 4 equipment; any other value is on no page.</summary>
    public int type;
    /// <summary>Rubies for one; below 1 it is not for sale.</summary>
    public int price;
    /// <summary>0 can't be used from the bag, 1 one at a time, 2 with a chosen count.</summary>
    public int use_type;
    /// <summary>Caption on the icon, "0" for none. For resource packs the amount.</summary>
    public string valuedes = "";
    public string des = "";

    /// <summary>What one of them gives, by its caption; 0 when that is no number.</summary>
    public int Amount => int.TryParse(valuedes.Replace(",", ""), out int amount) ? amount : 0;
}

/// <summary>A piece of equipment that a hero can wear.</summary>
public sealed class EquipInfo
{
    public int id;
    /// <summary>1 weapon, 2 armour, 3 trousers, 4 helmet, 5 gloves, 6 boots, 7 pendant or belt, 8 seal or banner.</summary>
    public int type;
    public string name = "";
    public int rare;
    public int power;
    public List<Prop> make_need = [];
    public List<Prop> decomposition = [];
    public string effect_des = "";
    public string effect = "";
    public string suit_name = "";
    public int suit_num;
    public string equipment_num = "";
    public string set_bonuses_des = "";
    public string set_bonuses = "";
}

/// <summary>A material that the smithy makes, and what it takes.</summary>
public sealed class SmithyPropInfo
{
    public int id;
    public int need_time;
    /// <summary>At most one material; prop 4 stands for the player's iron.</summary>
    public Prop? needProp;
}
