namespace Marrowgate.Client;

public interface IObjPool<T>
{
    void PushRange(ICollection<T> ts);
    T GetOne();
    void PushOne(T t);
    int Count { get; }
    void Clear();
}

/// <summary>Keeps objects that are out of use, to hand them out again: the last one given back comes first.</summary>
public class ObjPool<T> : IObjPool<T> where T : class
{
    public delegate void ObjProcFun(T t);

    readonly Stack<T> datas = [];
    /// <summary>For every object handed out.</summary>
    public ObjProcFun? InitFun;
    /// <summary>For every object given back.</summary>
    public ObjProcFun? DisposeFun;

    public int Count => datas.Count;
    public void Clear() => datas.Clear();

    public void PushRange(ICollection<T>? ts)
    {
        foreach (var t in ts ?? [])
            if (t is not null)
                datas.Push(t);
    }

    public T GetOne()
    {
        var one = datas.TryPop(out var stored) ? stored : Create();
        InitFun?.Invoke(one);
        return one;
    }

    public void PushOne(T? t)
    {
        if (t is null)
            return;
        DisposeFun?.Invoke(t);
        datas.Push(t);
    }

    protected virtual T Create() => Activator.CreateInstance<T>();
}

/// <summary>For scene objects: new ones are copies of a template.</summary>
public sealed class KeldObjPool : ObjPool<Node>
{
    public Node? clone;

    protected override Node Create() => clone == null ? new Node() : clone!.Copy(clone.Parent ?? Stage.Current.Root);
}
