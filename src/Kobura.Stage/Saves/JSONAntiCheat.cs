using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>A one-time repair of the save game.</summary>
public sealed partial class JSONAntiCheat : LastingRecord
{
    /// <summary>Whether the repair is still due. It copies <see cref="playerCanPostHighscore"/> into the story section after loading.</summary>
    public bool doThisOneForSixMonths = true;

    public bool playerCanPostHighscore = true;
}
