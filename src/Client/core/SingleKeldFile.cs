namespace Marrowgate.Client;

/// <summary>A component of which the scene holds one. It is found, or made on an object of its own, on first use.</summary>
public abstract class SingleKeldFile<T> : Component where T : SingleKeldFile<T>, new()
{
    static T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance != null)
                return _instance!;
            _instance = Stage.FindFirst<T>();
            if (_instance == null)
                _instance = new Node(typeof(T).Name, Stage.Current.Root).Add<T>();
            return _instance!;
        }
        set => _instance = value;
    }

    protected override void Created()
    {
        if (_instance != null && !ReferenceEquals(_instance, this))
        {
            Log.Error($"已存在该单例的实例了不要重复添加，实例名：{typeof(T).Name}");
            Remove();
            return;
        }
        _instance = (T)this;
    }
}
