using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>The tasks that the main screen lists.</summary>
public sealed class Tasks(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        // Only when it is asked for: a second list would fold the one on the screen.
        on.On("CSLogic_RequestActiveTaskInfo", (Player player, ProtocolBytes _) => player.Send("SCLogic_ReturnShowTask", 0));
    }
}
