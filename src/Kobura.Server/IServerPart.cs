namespace Kobura.Server;

/// <summary>A subsystem's additions to the server, besides its web actions and records. The server finds the class and creates it without arguments.</summary>
public interface IServerPart
{
    void AddServices(IServiceCollection services, ServerOptions options)
    {
    }

    void Map(WebApplication app)
    {
    }

    /// <summary>Runs at each start, once the database has its latest schema.</summary>
    void Prepare(IServiceProvider services)
    {
    }
}
