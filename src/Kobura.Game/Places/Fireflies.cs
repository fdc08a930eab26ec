/*
 * Adds glowing, swaying particles that show only at night. Both AddTo methods create a parent
 * object, and Fill gives it the lights and the condition.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

public static class Fireflies
{
    public static void AddTo(Scene scene, Vector3 middle, float width) => Fill(scene.Add("Fireflies", middle), width);

    public static void AddTo(SceneObject place, Vector3 middle, float width) => Fill(place.AddChild("Fireflies", middle), width);

    private static void Fill(SceneObject home, float width)
    {
        // The lights are a child, so that the condition on the parent isn't part of what it hides.
        // A width of 10 gives 5 lights a second for 6 seconds, so about 30 at once.
        var lights = home.AddChild("Lights", new Vector3(0f, 0.7f, 0f));
        lights.Add<ParticleEmitter>(p =>
        {
            (p.ParticlesPerSecond, p.LifeSeconds, p.StartSpeed, p.MostTiltDegrees) = (width * 0.5f, 6f, 0.15f, 180f);
            (p.StartBoxSize, p.SwayMetres, p.Glows) = (new Vector3(width, 1f, width), 0.25f, true);
            (p.StartSize, p.EndSize) = (0.05f, 0.03f);
            (p.StartColor, p.EndColor) = (Color.FromHex("#E8FF9A"), Color.FromHex("#E8FF9A00"));
        });
        home.Add<ShownWhen>(s => (s.Shown, s.Condition) = (lights, static () => AllStaticMemberVariable.IS_NIGHT));
    }
}
