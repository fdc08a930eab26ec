/*
 * Shows or hides an object by switching its renderers instead of the object itself, so its other
 * components aren't switched off; ShowAll also switches particles and lamps, which Show leaves as
 * they are.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

public static class Visibility
{
    public static void Show(SceneObject who, bool shows)
    {
        foreach (var part in who.AllBelow<MeshRenderer>())
        {
            part.Enabled = shows;
        }
    }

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
