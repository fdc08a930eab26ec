namespace Kobura.Protocol.Mysteries;

/// <summary>How a day begins.</summary>
public sealed class QVRJSONStoryModeChapterInit
{
    public int id;

    public List<string> quests = [], variables = [];

    /// <summary>Paths of music; the first is heard.</summary>
    public List<string> bgMusics = [];

    public List<QVRJSONStoryModeChapterNPC> npcs = [];

    public string time = "", day = "";

    public bool daylight = true;

    /// <summary>Where the player starts and looks.</summary>
    public float px, py, pz, rx, ry, rz, sx, sy, sz;
}
