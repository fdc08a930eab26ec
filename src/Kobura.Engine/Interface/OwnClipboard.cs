namespace Kobura.Engine;

public sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
