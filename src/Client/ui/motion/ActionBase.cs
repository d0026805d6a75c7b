namespace Marrowgate.Client;

public enum ActionType { Move, Rota, Scale, Color, Size, Sequence, Meanwhile }

/// <summary>
/// A change that goes on over many frames: its clock and its callbacks. The first step only counts time, so whoever starts
/// an action can still set everything else in that frame.
/// </summary>
public abstract class ActionBase
{
    public delegate void ActionCall();

    public ActionCall? OnStartCall, UpdateFrameCall;
    /// <summary>Before the end value is put in place.</summary>
    public ActionCall? OnEndCall;

    float _WaitTime;
    bool _isRuning, _isEnded;
    /// <summary>Seconds counted so far, the delay included.</summary>
    protected float doTime { get; private set; }

    /// <summary>Seconds before it starts; can be set until it runs.</summary>
    public float WaitTime
    {
        get => _WaitTime;
        set { if (doTime == 0) _WaitTime = value; }
    }

    public bool Stop { get; set; }
    public bool isRuning => _isRuning && !_isEnded && !Stop;
    public bool isEnded => _isEnded;

    public abstract ActionType actionType { get; }
    public abstract float ActionTime { get; }
    /// <summary>What it changes is gone.</summary>
    public abstract bool BindIsDestry { get; }

    public virtual void ReadyRun()
    {
        doTime = 0;
        _isRuning = _isEnded = Stop = false;
    }

    public virtual void OnStart()
    {
        _isRuning = true;
        _isEnded = false;
        OnStartCall?.Invoke();
    }

    public virtual void OnEnd()
    {
        _isRuning = false;
        _isEnded = true;
        OnEndCall?.Invoke();
    }

    public virtual void Next(float delTime)
    {
        if (doTime <= WaitTime)
        {
            doTime += delTime;
            _isEnded = false;
            return;
        }
        if (!isRuning)
            OnStart();
        if (isRuning && doTime >= WaitTime + ActionTime)
            OnEnd();
        if (isRuning)
            doTime += delTime;
    }
}
