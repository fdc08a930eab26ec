/*
 * Serves the guide's pages as HTML under one path. They are built from the text table once, when
 * the class is first used, and then come from memory, so a changed table shows only after a
 * restart. Other code can wrap its own content in the same layout through Show.
 */
using System.Net;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

public sealed class Guide : IServerPart
{
    private const string Path = "/guide/", HtmlType = "text/html; charset=utf-8";

    private const string Style =
        "<style>body{font:18px/1.6 system-ui,sans-serif;max-width:38em;margin:3em auto;padding:0 1em;color:#343045;background:#fbf7f0}h1{color:#c8553d}</style>";

    private static readonly Dictionary<string, string> Html = TextTable.Read("guide", "server").Blocks.ToDictionary(static page => page.Name, Write);

    public static IEnumerable<string> Pages => Html.Keys;

    public static string Link(string serverAddress, string page) => serverAddress + Path + page;

    /// <summary>
    /// An unknown page name gets a 404 reply.
    /// </summary>
    public void Map(WebApplication app) => app.MapGet(Path + "{page}", static (string page) =>
        Html.TryGetValue(page, out string? html) ? Results.Content(html, HtmlType) : Results.NotFound());

    /// <summary>
    /// Both values go into the page unchanged, so callers must HTML-encode plain text first.
    /// </summary>
    internal static IResult Show(string title, string html) => Results.Content(Write(title, html), HtmlType);

    /// <summary>
    /// Encodes the heading and each line before the layout is added, one paragraph for each line.
    /// </summary>
    private static string Write(TextBlock page) =>
        Write(WebUtility.HtmlEncode(page.About), string.Concat(page.Lines.Select(static line => $"<p>{WebUtility.HtmlEncode(line.Text)}</p>")));

    private static string Write(string title, string html) =>
        $"<!doctype html><html lang=\"en\"><meta name=\"viewport\" content=\"width=device-width\"><title>{title}</title>{Style}<h1>{title}</h1>{html}";
}
