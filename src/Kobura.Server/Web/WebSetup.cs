/*
 * Connects the web actions to ASP.NET. AddWebActions registers the services, the form limits and a
 * rate limit for each network, and MapWebActions sends every endpoint's forms to a WebDesk. The
 * limiter set up here works only if the app also calls UseRateLimiter, after the proxies have been
 * handled.
 */
using System.Threading.RateLimiting;
using Kobura.Protocol;
using Microsoft.AspNetCore.Http.Features;

namespace Kobura.Server.Web;

internal static class WebSetup
{
    /// <summary>
    /// The edition is passed on to the action with the request. It can't be worked out from the
    /// path: the "vur" path stands for "YH".
    /// </summary>
    private static readonly (string Path, string Edition)[] Endpoints =
    [
        ("/api/marvostVPS/mySQL_MarvostMultiplayerVPS.php", "KX"),
        ("/api/qzVPS/mySQL_QZ_MarvostMultiplayerVPS.php", "QZ"),
        ("/api/qevVPS/mySQL_QEV_MarvostMultiplayerVPS.php", "QEV"),
        ("/api/vwVPS/mySQL_VW_MarvostMultiplayerVPS.php", "VW"),
        ("/api/vurVPS/mySQL_VUR_MarvostMultiplayerVPS.php", "YH"),
        ("/api/qvrVPS/mySQL_QVR_MarvostMultiplayerVPS.php", "QVR"),
        ("/api/tcgVPS/mySQL_TCG_MarvostMultiplayerVPS.php", "TCG"),
    ];

    public static void AddWebActions(this IServiceCollection services, ServerOptions options)
    {
        // Pictures come as ordinary form values, so one value may be as long as the largest
        // request.
        services.Configure<FormOptions>(static form =>
        {
            form.ValueLengthLimit = KestrelLimits.LargestRequestBytes;
            form.ValueCountLimit = 100;
        });
        services.AddRateLimiter(limits =>
        {
            // One bucket for each result of Network(), so addresses with the same result share it.
            // With an AddressRate of 20, 200 requests may come at once, then 20 more each second.
            // This is separate from the limit for each device in WebDesk.
            limits.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, string>(http => RateLimitPartition.GetTokenBucketLimiter(
                http.Connection.RemoteIpAddress.Network(),
                _ => new() { TokenLimit = options.AddressRate * 10, TokensPerPeriod = options.AddressRate, ReplenishmentPeriod = TimeSpan.FromSeconds(1) }));

            // The game ignores the text of answers with another status.
            limits.RejectionStatusCode = StatusCodes.Status200OK;
            limits.OnRejected = static (refused, gone) => new(refused.HttpContext.Response.WriteAsync(Reply.Fail(TryAgain.Busy), gone));
        });
        // Remembered answers must outlast the request that made them, so their keeper is a
        // singleton. WebDesk works with the database context of one request and is scoped.
        services.AddSingleton<WebActions>();
        services.AddSingleton<RateLimits>();
        services.AddSingleton<RepeatedRequests>();
        services.AddScoped<WebDesk>();
        services.AddScoped<FormReader>();
    }

    public static void MapWebActions(this WebApplication app)
    {
        foreach (var (path, edition) in Endpoints)
        {
            app.MapPost(path, async context =>
            {
                // Answer may still set the status, so nothing is written before it returns.
                string reply = await context.RequestServices.GetRequiredService<WebDesk>().Answer(context, edition);
                context.Response.ContentType = "text/plain; charset=utf-8";
                await context.Response.WriteAsync(reply, context.RequestAborted);
            });
        }
    }
}
