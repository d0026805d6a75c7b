namespace Marrowgate.Client;

// The servers and roles of the account that has logged in.
public sealed partial class Data
{
    /// <summary>By area id, those of the seasons too.</summary>
    public readonly Dictionary<short, ServerInfo> AllServerList = [];
    public List<short> Server_S1_List = [];
    public List<MatchQuarterServerInfo> Server_S2_List = [], Server_S3_List = [];
    public List<RoleInfo> RoleList = [];
}
