namespace Kobura.Protocol.Mysteries;

/// <summary>The common fields of everything that the story puts into its map. Positions are in metres, angles in degrees.</summary>
public abstract class QVRJSONObjective
{
    public int id;

    public string name = "", objective_type = "";

    /// <summary>Base64 of the whole record, for editors of the story; empty for players.</summary>
    public string json_code = "";

    public bool isLIVE = true;

    /// <summary>The quest that the object solves; empty for none.</summary>
    public string quest = "";

    /// <summary>The quest after which the object appears, and the quest after which it disappears; empty for none.</summary>
    public string after = "", until = "";

    public float px, py, pz, rx, ry, rz, sx = 1f, sy = 1f, sz = 1f;
}
