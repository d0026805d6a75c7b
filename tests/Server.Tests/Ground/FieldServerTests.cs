namespace Marrowgate.Server.Tests;

/// <summary>One lord who sends troops out, and the time that passes meanwhile.</summary>
public abstract class FieldServerTests : ServerTests
{
    protected TestClient game = null!;

    protected void Change(Action<Player> change) => server.Game.Do(_ => change(Player()));
    protected void Pass(double seconds) => server.Game.Skip(TimeSpan.FromSeconds(seconds));
    protected void Order(int troop, Vector2Int cell) => game.Send("CSLogic_RequestTroopsMove", 0ul, troop, cell.X, cell.Y);
    protected static int[] Ints(ProtocolBytes message, int count) => [.. Enumerable.Range(0, count).Select(_ => message.GetInt())];

    protected void Restart(TimeSpan later)
    {
        var now = server.Game.Clock.Now;
        server.Dispose();
        server = Start(now + later);
    }

    protected string Tip()
    {
        var tip = game.HearLogic("SCLogic_ErrorTip");
        tip.GetInt();
        return tip.GetString();
    }
}
