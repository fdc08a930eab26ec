using System.Net;

namespace Kobura.Server.Web;

/// <summary>The player's guide: pages for a browser. In "guide.txt" a line "== name: Title" begins a page, each other line is a paragraph.</summary>
public static class Guide
{
    private const string Path = "/guide/";

    private static readonly Dictionary<string, string> Html = Read();

    public static IEnumerable<string> Pages => Html.Keys;

    public static string Link(string serverAddress, string page) => serverAddress + Path + page;

    internal static void MapGuide(this WebApplication app) => app.MapGet(Path + "{page}", static (string page) =>
        Html.TryGetValue(page, out string? html) ? Results.Content(html, "text/html; charset=utf-8") : Results.NotFound());

    private static Dictionary<string, string> Read()
    {
        var pages = new Dictionary<string, string>();
        string current = "";
        foreach (string line in ServerContent.Lines("guide.txt"))
        {
            if (line.StartsWith("== ", StringComparison.Ordinal))
            {
                var (name, title) = (line[3..].Split(": ")[0], WebUtility.HtmlEncode(line[3..].Split(": ")[1]));
                current = name;
                pages[name] = $"<!doctype html><html lang=\"en\"><meta name=\"viewport\" content=\"width=device-width\"><title>{title}</title>{Style}<h1>{title}</h1>";
                continue;
            }

            pages[current] += $"<p>{WebUtility.HtmlEncode(line)}</p>";
        }

        return pages;
    }

    private const string Style =
        "<style>body{font:18px/1.6 system-ui,sans-serif;max-width:38em;margin:3em auto;padding:0 1em;color:#343045;background:#fbf7f0}h1{color:#c8553d}</style>";
}
