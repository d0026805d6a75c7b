namespace Marrowgate.Engine;

public class Button : Control, IClick
{
    public event Action? Clicked;
    /// <summary>It closes, claims or picks something: quick clicks may go on from one such button to the next that comes under them.</summary>
    public bool Free { get; set; }
    /// <summary>Using it spends something or can't be taken back, so nobody may hit it who was still clicking on what stood there before.</summary>
    public bool Costs { get; set; }
    /// <summary>It answers a question, such as whether to quit: that can't wait for a payment that is stuck on its way.</summary>
    public bool Answers { get; set; }
    /// <summary>All that it costs are things of which the player has a stack, such as chests: steady clicks may go on and use it up.</summary>
    public bool UsesUp { get; set; }
    /// <summary>The number of what it acts on, where that is chosen elsewhere and its words don't tell: clicks meant for one thing never reach the next.</summary>
    public long ActsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changes.Picture();      // the pointer looks anew at what lies under it
        }
    }
    /// <summary>Instead of all other listeners.</summary>
    public void Only(Action action) => Clicked = action;
    public void Clear() => Clicked = null;

    public void OnClick(Pointer p)
    {
        if (RowAim.Meant(this, p) is { Interactable: true } meant)
            meant.Clicked?.Invoke();
    }
}
