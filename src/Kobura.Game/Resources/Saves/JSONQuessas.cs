using Kobura.Engine;

namespace Kobura.Game.Resources.Saves;

/// <summary>The girls of an edition, in the order of their file.</summary>
public sealed class JSONQuessas : LastingRecord
{
    public List<JSONQuessa> jsonQuessasList = [];
}
