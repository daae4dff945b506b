using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tavoro.Server;

/// <summary>A running game server on the loopback address, on threads of its own. Disposing stops it.</summary>
public sealed class GameServer : IDisposable
{
    static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(2);

    readonly IDisposable folder;
    readonly Realm realm;
    readonly WebApplication web;

    GameServer(IDisposable folder, Realm realm, WebApplication web)
    {
        this.folder = folder;
        this.realm = realm;
        this.web = web;
        Port = new Uri(web.Urls.Single()).Port;
    }

    public int Port { get; }

    /// <summary>The base address of the HTTP commands, ending with "/".</summary>
    public string Address => $"http://{IPAddress.Loopback}:{Port}/";

    /// <summary>Starts a server without holding up the calling thread.</summary>
    /// <exception cref="SaveException">The data folder is in use or can't be written. The task ends with any other fault.</exception>
    public static Task<GameServer> StartAsync(ServerOptions options)
    {
        var folder = FolderLock.Take(options.DataFolder);
        return Task.Run(() => StartIn(folder, options));
    }

    /// <summary>Starts a server and waits until it listens.</summary>
    /// <exception cref="SaveException">The save can't be used.</exception>
    /// <exception cref="IOException">The port is in use or reserved.</exception>
    public static GameServer Start(ServerOptions options) => StartAsync(options).GetAwaiter().GetResult();

    /// <summary>Runs work like a command: saved and pushed when it returns, taken back when it throws.</summary>
    public T Run<T>(Func<World, T> work)
    {
        T result = default!;
        realm.Run(world => result = work(world)).GetAwaiter().GetResult();
        return result;
    }

    /// <summary>Breaks a role's link, as a failing network does.</summary>
    public void CutLink(long roleId) => Run(_ => realm.Online.GetValueOrDefault(roleId))?.Cut();

    public void Dispose()
    {
        Task.Run(async () =>
        {
            await web.StopAsync();
            await web.DisposeAsync();
        }).GetAwaiter().GetResult();
        realm.Dispose();
        folder.Dispose();
    }

    static async Task<GameServer> StartIn(IDisposable folder, ServerOptions options)
    {
        var reading = Task.Run(() => Hotfix.TableSet.Shared);
        var opening = Task.Run(() => new Realm(options));
        var web = BuildWeb(options.Port);
        Realm? realm = null;
        try
        {
            realm = await opening;
            await reading;
            web.UseWebSockets();
            web.Run(new Endpoints(realm, web.Lifetime.ApplicationStopping).Handle);
            await Listen(web, options.Port);
            return new GameServer(folder, realm, web);
        }
        catch
        {
            await web.DisposeAsync();
            realm?.Dispose();
            folder.Dispose();
            throw;
        }
    }

    static async Task Listen(WebApplication web, int port)
    {
        try
        {
            await web.StartAsync();
        }
        catch (SocketException fault)
        {
            throw new IOException($"The server can't listen on port {port}: {fault.Message}", fault);
        }
    }

    static WebApplication BuildWeb(int port)
    {
        // Empty, so that no file or environment variable can add an address.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, OwnedLifetime>();
        builder.Services.Configure<Microsoft.Extensions.Hosting.HostOptions>(host => host.ShutdownTimeout = ShutdownTimeout);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, port);
            kestrel.Limits.MaxRequestBodySize = Envelope.MaxLength;
        });
        return builder.Build();
    }

    /// <summary>Leaves the process's signals to its owner; the default lifetime would swallow them.</summary>
    sealed class OwnedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
