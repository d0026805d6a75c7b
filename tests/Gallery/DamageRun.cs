namespace Marrowgate.Gallery;

/// <summary>Every screen has a scene, so the scenes lead to every listener: each gets its message damaged.</summary>
static class DamageRun
{
    /// <summary>Returns whether nothing went wrong.</summary>
    public static bool Over(Offscreen screen, List<GalleryScene> scenes)
    {
        var damage = new MessageDamage(screen.Stage);
        var game = Scenes.Server.Game;
        game.Requests.Heard += _ =>
        {
            foreach (var session in game.Players.Values.Select(lord => lord.Session).OfType<Server.Session>())
            {
                session.Told -= damage.Sample;
                session.Told += damage.Sample;
            }
        };
        // What is heard in the city as well has a test of its own.
        screen.Play(Scenes.InGame("city", () => { }));
        var always = MessageDamage.Listened();
        foreach (var scene in scenes)
        {
            NetMgr.srvConn = new();
            screen.Play(scene);
            // A damaged message may close its screen: then the scene begins anew.
            foreach (string name in MessageDamage.Listened().Except(always).Except(damage.Tried).ToList())
            {
                if (!MessageDamage.Listened().Contains(name))
                    screen.Play(scene);
                int known = damage.Faults.Count;
                damage.Hit(name);
                foreach (string fault in damage.Faults.Skip(known))
                    Console.WriteLine($"Fault in {scene.Name}: {fault}");
            }
        }
        Console.WriteLine($"{damage.Tried.Count} messages were damaged, {damage.Tried.Count(damage.HasSample)} of them copies of real ones.");
        return damage.Faults.Count == 0;
    }
}
