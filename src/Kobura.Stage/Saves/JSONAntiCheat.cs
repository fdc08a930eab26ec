using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Marks of the save game itself.</summary>
public sealed partial class JSONAntiCheat : LastingRecord
{
    /// <summary>Whether the one-time repair is still due. It copies playerCanPostHighscore into the story section after loading.</summary>
    public bool doThisOneForSixMonths = true;

    /// <summary>The value that the repair copies.</summary>
    public bool playerCanPostHighscore = true;
}
