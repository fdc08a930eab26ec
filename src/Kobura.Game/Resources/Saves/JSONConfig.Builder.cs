namespace Kobura.Game.Resources.Saves;

public sealed partial class JSONConfig
{
    /// <summary>How placed things look: a place in Builder.ThingLook.All.</summary>
    public int mapShader = 5;

    /// <summary>Energy balls knock placed things loose.</summary>
    public bool destroyable = true;
}
