using System.Text;
using Kobura.Protocol;
using Kobura.Server.Pacing;
using Microsoft.AspNetCore.Http.Features;

namespace Kobura.Server.Web;

internal static class WebSetup
{
    /// <summary>Addresses of the editions. Accounts are the same behind all of them.</summary>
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

    public static void AddWebActions(this IServiceCollection services)
    {
        services.Configure<FormOptions>(static form =>
        {
            form.ValueLengthLimit = KestrelLimits.LargestRequest;
            form.ValueCountLimit = 100;
        });
        services.AddSingleton<WebActions>();
        services.AddSingleton<Pace>();
        services.AddSingleton<Turns>();
        services.AddSingleton<Unsent>();
        services.AddSingleton<GivenAnswers>();
        services.AddSingleton<OnTheirWay>();
        services.AddScoped<WebDesk>();
        services.AddScoped<FormReader>();
    }

    public static void MapWebActions(this WebApplication app)
    {
        foreach (var (path, edition) in Endpoints)
        {
            app.MapPost(path, async context =>
            {
                string reply = await context.RequestServices.GetRequiredService<WebDesk>().Answer(context, edition).ConfigureAwait(false);
                context.Response.ContentType = "text/plain; charset=utf-8";
                await context.RequestServices.GetRequiredService<Unsent>().Send(
                    context.Connection.RemoteIpAddress.Network(), WebDesk.Answered(context), reply, Reply.Fail(Unheard.Much),
                    text => Write(context, text), context.Abort)
                    .ConfigureAwait(false);
            });
        }
    }

    /// <summary>Piece by piece, as fast as it is read: as a whole a long one would take far more memory, and all processors while many get theirs.</summary>
    private static async Task Write(HttpContext context, string text)
    {
        var writer = new StreamWriter(context.Response.Body, new UTF8Encoding(false), bufferSize: 16 * 1024, leaveOpen: true);
        await using (writer.ConfigureAwait(false))
        {
            await writer.WriteAsync(text.AsMemory(), context.RequestAborted).ConfigureAwait(false);
        }
    }
}
