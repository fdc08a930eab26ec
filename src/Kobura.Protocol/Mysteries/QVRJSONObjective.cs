namespace Kobura.Protocol.Mysteries;

/// <summary>What all that the story puts into its map has in common. Places are metres, angles degrees.</summary>
public abstract class QVRJSONObjective
{
    /// <summary>Its number on the server.</summary>
    public int id;

    public string name = "", objective_type = "";

    /// <summary>Base64 of its whole record, for editors of the story; empty for others.</summary>
    public string json_code = "";

    /// <summary>False for what is written, but not there yet.</summary>
    public bool isLIVE = true;

    /// <summary>The quest that it solves; empty for none.</summary>
    public string quest = "";

    /// <summary>It is there only once that quest of the day is solved, or only until then; empty for always.</summary>
    public string after = "", until = "";

    public float px, py, pz, rx, ry, rz, sx = 1f, sy = 1f, sz = 1f;
}
