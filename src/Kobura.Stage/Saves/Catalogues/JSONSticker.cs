namespace Kobura.Stage.Saves;

public sealed class JSONSticker
{
    public string name = "", category = "";

    /// <summary>The icon is named "sprite-" and this number.</summary>
    public int index;
}
