namespace Kobura.Server;

/// <summary>
/// What a subsystem adds to the server beside its web actions and records. The class is found by itself and made once, without
/// arguments.
/// </summary>
public interface IServerPart
{
    /// <summary>Adds services that web actions and others can ask for.</summary>
    void AddServices(IServiceCollection services, ServerOptions options)
    {
    }

    /// <summary>Adds addresses besides those of the web actions.</summary>
    void Map(WebApplication app)
    {
    }

    /// <summary>Runs at each start, once the database has its latest schema.</summary>
    void Prepare(IServiceProvider services)
    {
    }
}
