using System.Net.Sockets;

namespace Marrowgate.Client.Tests;

/// <summary>The messages that are heard in the city under the HUD. Those of all other screens are for the gallery's --damage.</summary>
public sealed class DamagedMessageTests() : CityRun(rich: true)
{
    [Fact]
    public void No_damage_gets_past_the_dispatcher()
    {
        Provokes("");       // the damage reads the log itself
        var damage = new MessageDamage(stage);
        AskForEverything(damage.Sample);
        foreach (string name in MessageDamage.Listened())
        {
            var before = stage.Root.GetAll<PanelBase>().ToList();
            damage.Hit(name);
            if (!game.Alive || !NetMgr.srvConn.isConn || before.Exists(panel => panel is CityPanel or MainPanel && !panel.Alive))
                Reconnect();
            else
                stage.Root.GetAll<PanelBase>().Except(before).ToList().ForEach(panel => panel.ClosePanel());
        }
        Assert.True(damage.Faults.Count == 0, string.Join("\n", damage.Faults));
        Assert.InRange(damage.Tried.Count(damage.HasSample), 50, int.MaxValue);
        Reconnect();
    }

    /// <summary>Another rich lord comes in and sends each request once.</summary>
    void AskForEverything(Action<ProtocolBytes> hear)
    {
        var other = SampleGame.NewLord(server, "Bo", rich: true);
        server.Game.Do(all =>
        {
            var session = other.Session = new(new(SocketType.Stream, ProtocolType.Tcp), all.Outbox) { Player = other };
            session.Abort();
            session.Told += hear;
            all.Each(feature => feature.Enter(other));
            foreach (string name in all.Requests.Names.OrderByDescending(name => name.Contains("Get")))
            {
                var request = new ProtocolBytes(name);
                request.AddInts([.. Enumerable.Repeat(1, 12)]);
                all.Answer(session, request);
            }
            other.Session = null;
        });
    }
}
