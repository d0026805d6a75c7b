namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Lords from before the tutorial have it behind them.</summary>
    public int TutorialChapter { get; set; } = Tutorial.Over;
}

public sealed partial class Game { public Tutorial Tutorial => The<Tutorial>(); }

/// <summary>Keeps the chapter that a newcomer has reached. The client leads through them.</summary>
public sealed class Tutorial(Game game) : Feature(game)
{
    /// <summary>Above the last chapter.</summary>
    public const int Over = 9;

    /// <summary>Where new roles begin. Tests about something else say <see cref="Over"/>.</summary>
    public int FirstChapter { get; set; }

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetNPN", (player, _) => player.Send("SCLogic_GetNPNBack", player.TutorialChapter));
        on.On("CSLogic_SaveNPN", (player, request) => Reach(player, request.GetInt()));
    }

    static void Reach(Player player, int chapter)
    {
        if (!Refuses(player, chapter < player.TutorialChapter || chapter > Over ? "{引导进度有误}" : null))
            player.TutorialChapter = chapter;
    }
}
