namespace Marrowgate.Client;

/// <summary>Where the servers are. The program or a test replaces <see cref="Setup"/> before it loads the scene.</summary>
public static class Ip_address
{
    public static Setup Setup { get; set; } = new();

    public static string IpAddress => Setup.IpAddress;
    public static int Port => Setup.Port;
}
