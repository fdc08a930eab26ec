namespace Kobura.Stage.Saves;

/// <summary>A small picture for chat and names.</summary>
public sealed class JSONSticker
{
    public string name = "", category = "";

    /// <summary>"sprite-" and this number name its icon.</summary>
    public int index;
}
