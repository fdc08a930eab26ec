namespace Kobura.Engine;

/// <summary>A clipboard for this world only. A window replaces it by the desktop's clipboard.</summary>
public sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
