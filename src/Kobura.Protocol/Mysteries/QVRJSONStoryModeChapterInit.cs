namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONStoryModeChapterInit
{
    public int id;

    public List<string> quests = [], variables = [];

    /// <summary>Paths of music. Only the first one is played.</summary>
    public List<string> bgMusics = [];

    public List<QVRJSONStoryModeChapterNPC> npcs = [];

    public string time = "", day = "";

    public bool daylight = true;

    /// <summary>The player's position in metres and rotation in degrees at the start. The scale (sx, sy, sz) is unused.</summary>
    public float px, py, pz, rx, ry, rz, sx, sy, sz;
}
