using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>What one sees of somebody or something.</summary>
public static class Visibility
{
    /// <summary>Hides it with all that belongs to it, or shows it again. It goes on living.</summary>
    public static void Show(SceneObject who, bool shows)
    {
        foreach (var part in who.AllBelow<MeshRenderer>())
        {
            part.Enabled = shows;
        }
    }

    /// <summary>The same with fire, sparks, smoke and light that come from it.</summary>
    public static void ShowAll(SceneObject who, bool shows)
    {
        Show(who, shows);
        foreach (var sparks in who.AllBelow<ParticleEmitter>())
        {
            sparks.Enabled = shows;
        }

        foreach (var lamp in who.AllBelow<PointLight>())
        {
            lamp.Enabled = shows;
        }
    }
}
