/*
 * Builds a test scene that shows the engine's effects side by side: gloss, transparency, unlit and
 * water shading, outlines, particles, world text and a decal. Build adds each example as a child
 * of the object it is given, set apart mostly along X. Ball and Target are its helpers, one for
 * the three spheres and one for the picture on the decal.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

internal static class EffectsGallery
{
    [Template("gallery-effects")]
    public static void Build(SceneObject it)
    {
        Ball(it, -3f, new Material("polished") { Tint = Color.FromHex("#E8615A"), Gloss = 1f, Outline = 0.006f });
        Ball(it, -1.8f, new Material("glass") { Tint = Color.FromHex("#9ED8F080"), Gloss = 1f, Transparent = true });
        Ball(it, -0.6f, new Material("unlit") { Tint = Color.FromHex("#F7C948"), Shading = Shading.Unlit });
        it.AddChild("Box", new Vector3(0f, 0.2f, 0.9f), new Vector3(0f, 30f, 0f)).Add<MeshRenderer>(r =>
        {
            r.Mesh = Shapes.Box(new Vector3(0.4f));
            r.Material = new Material("box") { Tint = Color.FromHex("#7FB069"), Outline = 0.006f };
        });
        it.AddChild("Pool", new Vector3(0.9f, 0.06f, 0f)).Add<MeshRenderer>(r =>
        {
            r.Mesh = Shapes.Cylinder(0.6f, 0.1f, 32);
            r.Material = new Material("water") { Tint = Color.FromHex("#5FC3DA"), Shading = Shading.Water };
        });

        // At 40 particles a second that live 1.1 seconds, about 44 exist at once. Gravity takes 2
        // * 1.1 = 2.2 from the upward speed, as much as they start with, so the sparks slow to a
        // halt just as they shrink and fade.
        it.AddChild("Sparks", new Vector3(2.2f, 0.1f, 0f)).Add<ParticleEmitter>(p =>
        {
            (p.ParticlesPerSecond, p.LifeSeconds, p.StartSpeed, p.MostTiltDegrees, p.Glows) = (40f, 1.1f, 2.2f, 18f, true);
            (p.Gravity, p.StartSize, p.EndSize) = (new Vector3(0f, -2f, 0f), 0.13f, 0.02f);
            (p.StartColor, p.EndColor) = (Color.FromHex("#FF9E4A90"), Color.FromHex("#FF5A8A00"));
        });
        // Starts from a flat box 7 wide, which spreads the petals over the whole row. Start and
        // end size are equal, so they keep their size, and about 14 * 4 = 56 exist at once.
        it.AddChild("Petals", new Vector3(0f, 2.2f, 0f)).Add<ParticleEmitter>(p =>
        {
            (p.ParticlesPerSecond, p.LifeSeconds, p.StartSpeed, p.SwayMetres, p.Spin) = (14f, 4f, 0.1f, 0.25f, 120f);
            (p.StartBoxSize, p.Gravity, p.Drag) = (new Vector3(7f, 0f, 1f), new Vector3(0f, -0.9f, 0f), 1.2f);
            (p.StartSize, p.EndSize, p.StartColor, p.EndColor) = (0.07f, 0.07f, Color.FromHex("#FFB3C7"), Color.FromHex("#FF9DB8"));
        });
        it.AddChild("Name", new Vector3(-1.2f, 1.75f, 0f)).Add<TextLabel>(t => t.Text = "Text in the world");
        // Only the texture is replaced; the decal keeps the material it already has.
        it.AddChild("Mark", new Vector3(3.2f, 0.2f, 0f), new Vector3(0f, 180f, 0f)).Add<Decal>(d => d.Material.Texture = new Texture(Target(), "target"));
    }

    /// <summary>
    /// The material's name also names the child object, so each call should bring a different one.
    /// </summary>
    private static void Ball(SceneObject it, float x, Material material) => it.AddChild(material.Name, new Vector3(x, 0.5f, 0f)).Add<MeshRenderer>(r =>
    {
        r.Mesh = Shapes.Ball(0.5f, 3);
        r.Material = material;
    });

    private static Picture Target()
    {
        var picture = new Picture(128, 128);
        for (int i = 0; i < 128 * 128; i++)
        {
            // Distance from the picture's centre, where 1 is the middle of an edge. Pixels run
            // from 0 to 127, hence a centre of 63.5.
            float away = Vector2.Distance(new Vector2(i % 128, i / 128), new Vector2(63.5f)) / 63.5f;
            // Cuts the radius into four bands, with red for even ones and white for odd. Pixel
            // (63, 20) is 0.685 away, which gives band 2 and red. The corners lie beyond 1 and
            // stay clear.
            picture[i % 128, i / 128] = away > 1f ? Color.Clear : (int)(away * 4f) % 2 == 0 ? Color.FromHex("#E8615A") : Color.White;
        }

        return picture;
    }
}
