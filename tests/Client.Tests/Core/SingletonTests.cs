/*
 * Checks the helpers that hand out objects: the one component of a scene, the pool, and the deep
 * copy of records. Each test looks at identity as well as content, since an object that is wrongly
 * shared would show the right values at first.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class SingletonTests : ClientRun
{
    sealed class Keeper : SingleKeldFile<Keeper>;

    [Fact]
    public void One_component_for_a_scene_and_a_new_one_for_the_next()
    {
        Provokes("Keeper");
        var made = Keeper.Instance;
        Assert.Equal("Keeper", made.Node.Name);
        // A second one in the same scene is reported, and the first stays the instance.
        new Node("Other", stage.Root).Add<Keeper>();
        Assert.Same(made, Keeper.Instance);
        Assert.Single(errors, error => error.Contains("Keeper"));

        // The new scene brings its own component, which must take over from the one that went with
        // the old scene.
        stage.Load(scene => new Node("First", scene).Add<Keeper>());
        Assert.NotSame(made, Keeper.Instance);
        Assert.Equal("First", Keeper.Instance.Node.Name);
    }

    [Fact]
    public void A_pool_hands_out_what_came_back_last_and_makes_what_it_lacks()
    {
        var pool = new ObjPool<List<int>> { InitFun = list => list.Add(1), DisposeFun = list => list.Clear() };
        var (first, second) = (pool.GetOne(), pool.GetOne());
        pool.PushOne(first);
        pool.PushOne(second);
        pool.PushOne(null);
        // Last in, first out. The list was cleared on its return and gets its 1 again on its way
        // out; without the clearing it would hold two. The null was not kept, so one list remains.
        Assert.Same(second, pool.GetOne());
        Assert.Equal([1], second);
        Assert.Equal(1, pool.Count);
    }

    [Fact]
    public void A_copied_record_shares_nothing()
    {
        var hero = new Hero { HeroNum = 7, HeroEquipList = [3] };
        var copy = Serialization.GetInstance.DeepCopy(hero)!;
        copy.HeroEquipList.Add(4);
        Assert.Equal((7, 1), (copy.HeroNum, hero.HeroEquipList.Count));
    }

    [Fact]
    public void A_record_without_a_plain_constructor_is_copied_too()
    {
        // The dictionary speaks of BuildInfo but holds a MapBulid, so the copy must follow the
        // object's real type.
        var plot = new MapBulid(new BuildInfo { BT = 4 }, new Build { BulidId = 7, Post = new(3, 5) });
        var copy = Serialization.GetInstance.DeepCopy(new Dictionary<string, BuildInfo> { ["farm"] = plot })!;
        var copied = Assert.IsType<MapBulid>(copy["farm"]);
        Assert.Equal((4, 7, new Vector2Int(3, 5)), (copied.BT, copied.Build!.BulidId, copied.Cell));
        Assert.NotSame(plot.Build, copied.Build);
    }
}
