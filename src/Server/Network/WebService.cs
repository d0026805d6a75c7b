/*
 * Serves asset bundles, XML tables and the login notice over HTTP from a small Kestrel host. The
 * constructor builds the pipeline, starts it and then reads the port, so an instance is already
 * listening once it has been constructed. Requests meet the static file folders first; what those
 * don't answer falls through to a final handler that knows two fixed paths and gives 404 for the
 * rest. Disposing stops the host.
 */
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;

namespace Marrowgate.Server;

/// <summary>
/// Tables and bundles as the build has made them, and the notice for the login screen: the file "notice.json" in the
/// server's folder, if there is one.
/// </summary>
public sealed class WebService : IDisposable
{
    readonly WebApplication app;

    public WebService(IPEndPoint address, string assets, string folder)
    {
        // The empty builder brings no server of its own, hence the explicit Kestrel and lifetime
        // below.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(address));
        builder.Services.AddSingleton<IHostLifetime, EndedByServer>();
        app = builder.Build();
        Serve("/MRRWGATE/Android/Assetbundle", Path.Combine(assets, "bundles"));
        Serve("/MRRWGATE_XML/XML", Path.Combine(assets, "Xml"));
        app.Run(context => Answer(context, Path.Combine(assets, "XmlVersion.txt"), Path.Combine(folder, "notice.json")));
        Service.Bind(address, () => app.StartAsync().GetAwaiter().GetResult());
        // Read only after the start: if the given port is 0, the system picks one while binding,
        // and only then does this feature hold the real number.
        var url = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
        Port = new Uri(url).Port;
    }

    public int Port { get; }

    public void Dispose()
    {
        // When the second is up, the token ends the graceful wait for open requests.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));      // for downloads, which may stand still
        app.StopAsync(patience.Token).Wait();
        ((IDisposable)app).Dispose();
    }

    void Serve(string path, string folder)
    {
        // PhysicalFileProvider throws on a missing folder and wants an absolute path. Without the
        // folder, requests under this path end in the 404 of Answer.
        if (Directory.Exists(folder))
            app.UseStaticFiles(new StaticFileOptions { RequestPath = path, FileProvider = new PhysicalFileProvider(Path.GetFullPath(folder)), ServeUnknownFileTypes = true });
    }

    static async Task Answer(HttpContext context, string tableVersion, string notice)
    {
        // Paths match exactly, case included: "/requestNotice" without its last slash gets 404.
        switch (context.Request.Path.Value)
        {
            // Checked at each request, so the file may appear or vanish while the server runs;
            // without it the default case answers.
            case "/MRRWGATE_XML/XmlVersion.txt" when File.Exists(tableVersion):
                await context.Response.SendFileAsync(tableVersion);
                break;
            case "/requestNotice/" when File.Exists(notice):
                await context.Response.SendFileAsync(notice);
                break;
            // Reached only when the case above found no file, so their order matters.
            case "/requestNotice/":
                await context.Response.WriteAsync("""{"isExistNotice":0,"noticeId":0,"noticeTitle":"","noticeContent":""}""");
                break;
            default:
                context.Response.StatusCode = StatusCodes.Status404NotFound;
                break;
        }
    }

    /// <summary>Left alone it would listen for signals itself, and stop, or fail to start, while the game still needs it.</summary>
    sealed class EndedByServer : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
