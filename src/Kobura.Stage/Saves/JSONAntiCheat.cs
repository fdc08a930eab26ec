using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Marks of the document itself.</summary>
public sealed partial class JSONAntiCheat : LastingRecord
{
    public string antiCheatCode = "";

    /// <summary>The device identifier, stored when a document is created or freshly built by the load of a short file.</summary>
    public string reallyUniqueDeviceId = "EMPTY";
    public string randomeDeviceID = "123466";
    public bool showAds = true;
    public bool gameFrozen;

    /// <summary>One-time repair marker: while true, the repair step after loading copies playerCanPostHighscore into the story section and clears it.</summary>
    public bool doThisOneForSixMonths = true;

    /// <summary>The value that repair copies.</summary>
    public bool playerCanPostHighscore = true;
}
