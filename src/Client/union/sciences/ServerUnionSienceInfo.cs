namespace Marrowgate.Client;

/// <summary>How far the union is with one science. The tree and the donation panel share these.</summary>
public sealed class ServerUnionSienceInfo
{
    public int SienceId, SienceLv, SienceExp;

    /// <summary>When its research ends, by the <see cref="Clock"/>.</summary>
    public double End { get; private set; }

    /// <summary>Seconds of research that are left now; 0 when none runs.</summary>
    public long ReMainTime
    {
        get => Countdown.Left(End);
        set => End = Clock.Now + value;
    }

    /// <summary>Null at level 0.</summary>
    public UnionScienceInfo? GetUSI() => UnionScienceInfo.Get(SienceId, SienceLv);
    /// <summary>Null at the last level.</summary>
    public UnionScienceInfo? GetLvUp() => UnionScienceInfo.Get(SienceId, SienceLv + 1);

    public static ServerUnionSienceInfo Read(ProtocolBytes message) =>
        new() { SienceId = message.GetInt(), SienceLv = message.GetInt(), SienceExp = message.GetInt(), ReMainTime = message.GetLong() };
}

public static class UnionScienceLookups
{
    extension(UnionScienceInfo science)
    {
        public static UnionScienceInfo? Get(int id, int lv) => Data.Instance.unionScienceDic.GetValueOrDefault(new(id, lv));
        public static UnionScienceInfo? GetLv1(int id) => UnionScienceInfo.Get(id, 1);

        /// <summary>Its highest level.</summary>
        public int GetMaxCount() => Data.Instance.unionScienceInfos.Count(level => level.Id == science.Id);
        public string Icon => $"TechPanel/{science.Id}";
    }
}
