using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

internal static class PhotoReports
{
    private static string _lastSeenId = "";

    [Listed]
    private static readonly MessageReport InMessages = new("Report the photo you saw last", static () => _lastSeenId.Length > 0, static (screen, pressed) => Ask(screen, _lastSeenId, pressed));

    /// <param name="id">The photo's number on the server; empty for the player's own photo.</param>
    public static void Saw(string id) => _lastSeenId = id;

    public static void Ask(Screen screen, string id, Widget pressed) => new CreationLibrary(screen, "photo").Report(id, pressed);
}
