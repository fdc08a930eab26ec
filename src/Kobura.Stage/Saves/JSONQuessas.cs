using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The girls of an edition, in the order of their file.</summary>
public sealed class JSONQuessas : LastingRecord
{
    public List<JSONQuessa> jsonQuessasList = [];
}
