/*
 * Lets petals drift down from a box around tree crowns. AddTo sets up an emitter whose particles
 * live longer the higher the crowns are, 7.6 seconds for a Y of 4, and share one texture, drawn at
 * first use.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places;

public static class FallingPetals
{
    private const float LeastCameraMetres = 1.2f;

    private static readonly Lazy<Texture> Petal = new(static () =>
    {
        const int Side = 32;
        var picture = new Picture(Side, Side);

        // The ball cuts the notch into one end of the petal.
        var oval = Distance.Egg(new Vector3(16f, 16f, 0f), new Vector3(9f, 14f, 9f)).Cut(Distance.Ball(new Vector3(16f, 1f, 0f), 4.5f));
        // The first fill's distance is far below zero everywhere, so it covers the whole picture
        // with transparent white before the petal is drawn over it.
        new Canvas(picture).Fill(static _ => -1e6f, Color.White.WithAlpha(0f)).Fill(oval, static p => Color.Lerp(Color.White, Color.FromHex("#F7C3D3"), (p.Y - 10f) / 18f));
        return new Texture(picture, "petal");
    });

    /// <param name="rate">Number of petals a second.</param>
    public static void AddTo(Scene scene, Vector3 crowns, float width, float depth, float rate) =>
        scene.Add("FallingPetals", crowns).Add<ParticleEmitter>(p =>
        {
            (p.ParticlesPerSecond, p.LifeSeconds, p.LifeSpreadShare, p.StartSpeed) = (rate, crowns.Y * 1.9f, 0.1f, 0f);
            (p.StartBoxSize, p.Gravity, p.Drag) = (new Vector3(width, 1.2f, depth), new Vector3(0.22f, -0.65f, 0.08f), 1.1f);
            (p.SwayMetres, p.Spin, p.Texture) = (0.16f, 140f, Petal.Value);
            (p.StartSize, p.EndSize, p.SizeSpreadShare) = (0.075f, 0.075f, 0.25f);
            (p.StartColor, p.EndColor) = (Color.FromHex("#FFE3EC"), Color.FromHex("#FFD3E0"));
            // A petal right in front of a camera would cover much of the picture, so it ends
            // there.
            p.EndsAt = at => IsAtLens(p.World, at);
        });

    private static bool IsAtLens(World world, Vector3 at)
    {
        var cameras = world.Live<Camera>();
        for (int i = 0; i < cameras.Count; i++)
        {
            if (Vector3.DistanceSquared(((Camera)cameras[i]).Eye, at) < LeastCameraMetres * LeastCameraMetres)
            {
                return true;
            }
        }

        return false;
    }
}
