namespace Kobura.Engine;

/// <summary>A clipboard that only this world knows; a window puts that of the desktop in its place.</summary>
public sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
