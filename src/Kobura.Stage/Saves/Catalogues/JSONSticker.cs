namespace Kobura.Stage.Saves;

/// <summary>A small picture for chat and names.</summary>
public sealed class JSONSticker
{
    public string name = "", category = "";

    /// <summary>The icon is named "sprite-" and this number.</summary>
    public int index;
}
