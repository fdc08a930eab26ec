/*
 * Holds chapters and types of objectives as plain data, joined by JSONFullMeta. Its wrappers and
 * lists start empty instead of null, so a new JSONFullMeta can be filled or walked at once.
 */
namespace Kobura.Protocol.Mysteries;

/// <summary>The choices for editors of the story.</summary>
public static class QVR_AllJsons
{
    public sealed class JSONFullMeta
    {
        public JSONChapters chapters = new();
        public JSONObjectiveTypes objectiveTypes = new();
    }

    public sealed class JSONChapters
    {
        public List<JSONChapter> jsonChapters = [];
    }

    public sealed class JSONChapter
    {
        public int id;
        public string chapter_name = "", chapter_name_sub = "", day_number = "", sprite = "";
    }

    public sealed class JSONObjectiveTypes
    {
        public List<JSONObjectiveType> jsonObjectiveTypes = [];
    }

    public sealed class JSONObjectiveType
    {
        public string name = "", json_key = "", description = "";
    }
}
