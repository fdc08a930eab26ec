using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Marks of the document itself.</summary>
public sealed partial class JSONAntiCheat : LastingRecord
{
    /// <summary>One-time repair marker: while true, the repair step after loading copies playerCanPostHighscore into the story section and clears it.</summary>
    public bool doThisOneForSixMonths = true;

    /// <summary>The value that repair copies.</summary>
    public bool playerCanPostHighscore = true;
}
