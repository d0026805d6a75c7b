namespace Marrowgate.Client;

/// <summary>The lanes for lines that fly across the screen. Nothing sends such lines.</summary>
public sealed class BulletScreenMgr : Component
{
    public static BulletScreenMgr? instance { get; private set; }

    /// <summary>The height of each lane.</summary>
    public readonly List<int> POSYList = [115, 70, 25, -20, -65, -110];
    public Text? NoticeText;

    protected override void Created() => instance = this;
}

/// <summary>A line in its lane, and where its flight ends.</summary>
public sealed class MyUIBullet
{
    public Node? BulletObj;
    public int POSY, DestroyPOSX;
}
