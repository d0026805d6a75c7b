/*
 * Keeps one combined delegate for each event name and calls it on dispatch; a name without
 * listeners is simply passed over.
 */
namespace Marrowgate.Client;

/// <summary>Tells by name that something of the player's has changed, without knowing who shows it. Synchronous.</summary>
public sealed class Event_Manage : SingleFile<Event_Manage>
{
    public delegate void Event_Handler(object[] args);

    readonly Dictionary<string, Event_Handler> DelegateEventDic = [];

    public void AddListener(string event_name, Event_Handler handler) =>
        DelegateEventDic[event_name] = DelegateEventDic.GetValueOrDefault(event_name) + handler;

    public void RemoveListener(string event_name, Event_Handler handler)
    {
        if (!DelegateEventDic.TryGetValue(event_name, out var list))
            return;
        // Subtracting the last handler gives null, so the entry goes and no null is ever stored
        // for DispatchListener to call. A handler that was not added changes nothing.
        if (list - handler is { } rest)
            DelegateEventDic[event_name] = rest;
        else
            DelegateEventDic.Remove(event_name);
    }

    public void DispatchListener(string event_name, object[] args)
    {
        if (DelegateEventDic.TryGetValue(event_name, out var list))
            list(args);
    }
}
