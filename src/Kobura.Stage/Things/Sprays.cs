/*
 * Registers the particle effects and paint decals under the paths by which they are spawned. Most
 * effects are one Spray record whose Build method serves as the template, so a single unchanging
 * record supplies the settings for each object built. Effects with PerSecond keep running, while
 * those with BurstCount burst once. Confetti needs several sprays, because a spray has one pair of
 * colours, and the burning trigger spawns another effect by name. The distances noted below follow
 * from start speed, lift and lifetime alone.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Sprays
{
    private static readonly Color Fire = Color.FromHex("#FFB04A");
    private static readonly Color Ember = Color.FromHex("#FF5A4A00");
    private static readonly Color Ice = Color.FromHex("#7FD4FF");
    private static readonly Color Smoke = Color.FromHex("#E8E2EAC0");
    /// <summary>
    /// The order matters: a colour's index becomes part of its paint decals' paths and also sets
    /// their size. Confetti uses each colour too, so a longer list means more emitters and
    /// particles.
    /// </summary>
    private static readonly Color[] Paints = [Palette.Rose, Palette.Sky, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.LeafLight, Palette.RoofBlue, Palette.BlossomDeep];

    [CatalogueFamily("sprays")]
    public static void AddTo(Catalogue catalogue)
    {
        // A lift above 0 speeds the flames up as they rise, where the default of -3 would pull
        // them down.
        Add("FIRE", new(Fire, Ember) { PerSecond = 45f, Speed = 0.8f, SpreadDegrees = 16f, Lift = 1.2f, Size = 0.26f, StartBox = new(0.25f, 0f, 0.25f) });
        Add("FIRE_BLUE", new(Ice, Palette.RoofBlue.WithAlpha(0f)) { Glows = true, PerSecond = 45f, Speed = 0.8f, SpreadDegrees = 16f, Lift = 1.2f, Size = 0.26f, StartBox = new(0.25f, 0f, 0.25f) });
        Add("FIRE_BIG", new(Fire, Ember) { PerSecond = 90f, Speed = 1.8f, SpreadDegrees = 18f, Lift = 1.6f, LifeSeconds = 1.2f, Size = 0.55f, StartBox = new(1f, 0f, 1f) });
        Add("SMOKE", new(Smoke, Smoke.WithAlpha(0f)) { PerSecond = 14f, Speed = 0.6f, SpreadDegrees = 20f, Lift = 0.2f, LifeSeconds = 2.2f, Size = 0.25f, EndSize = 0.8f });
        // The drops rise for 3 / 8 = 0.375 seconds at most, then fall; one sent straight up ends
        // about 0.54 m below its start.
        Add("WATER", new(Palette.Sky, Palette.White.WithAlpha(0.2f)) { BurstCount = 50, Speed = 3f, SpreadDegrees = 45f, Lift = -8f, Size = 0.11f, Sign = Signs.Drop });
        // In 5 seconds the lift moves a flake 0.5 × 5² / 2 = 6.25 m down, and the start speed at
        // most 1 m up. That is enough to fall from the start height of 5 m.
        Add("SNOW", new(Palette.White, Palette.White.WithAlpha(0.3f))
        {
            PerSecond = 40f, Speed = 0.2f, Lift = -0.5f, LifeSeconds = 5f, StartHeight = 5f, StartBox = new(10f, 0f, 10f), Size = 0.09f, EndSize = 0.08f, Sign = Signs.Snow,
        });
        // About 450 × 5 = 2250 flakes are alive at once. Spray derives its limit of about 3150
        // from the same two numbers, so either can change without cutting the effect short.
        Add("SNOW_STRONG", new(Palette.White, Palette.White.WithAlpha(0.3f))
        {
            PerSecond = 450f, Speed = -1f, SpreadDegrees = 40f, Lift = -0.1f, LifeSeconds = 5f, StartHeight = 5f, StartBox = new(18f, 1f, 18f), Size = 0.075f, EndSize = 0.065f,
        });
        Add("ENERGY", new(Ice, Palette.Rose.WithAlpha(0f)) { BurstCount = 60, Speed = 3.2f, SpreadDegrees = 180f, Lift = 0f, Size = 0.17f, Sign = Signs.Star });
        // A single particle without speed or lift stays in place and only grows, from 0.2 to 2.4
        // m, which makes the widening ring.
        Add("RING", new(Palette.Mustard, Palette.Mustard.WithAlpha(0f)) { BurstCount = 1, Speed = 0f, Lift = 0f, LifeSeconds = 0.7f, Size = 0.2f, EndSize = 2.4f, Sign = Signs.Ring });
        Add("SHOCKWAVE", new(Palette.White, Palette.Sky.WithAlpha(0f)) { BurstCount = 3, Speed = 0f, Lift = 0f, LifeSeconds = 0.8f, Size = 0.3f, EndSize = 5f, Sign = Signs.Ring });
        Add("STAR", new(Palette.Mustard, Palette.Mustard.WithAlpha(0f)) { BurstCount = 24, Speed = 2.6f, Size = 0.2f, LifeSeconds = 1.2f, Sign = Signs.Star });
        Add("HEART_STRONG", new(Palette.Rose, Palette.Coral.WithAlpha(0f))
        {
            BurstCount = 24, Speed = 1.6f, SpreadDegrees = 40f, Lift = -0.4f, LifeSeconds = 1.6f, Size = 0.22f, EndSize = 0.12f, Sign = Signs.Heart,
        });
        Add("EXPLOSION", new(Palette.Mustard, Smoke.WithAlpha(0f)) { BurstCount = 70, Speed = 4f, SpreadDegrees = 180f, Lift = 0f, Size = 0.3f, EndSize = 0.7f, Sign = Signs.Star });

        // These names don't end in _SPLATTER, so they can't go through Add. Only the rate differs
        // between the three.
        foreach (var (name, rate) in new[] { ("RAIN_SPLATTER_EFFECT", 500f), ("RAIN_SPLATTER_HEAVY_EFFECT", 1100f), ("RAIN_SPLATTER_SUPER_HEAVY", 2400f) })
        {
            var rain = new Spray(Palette.White.WithAlpha(0.2f), Palette.White.WithAlpha(0.14f))
            {
                PerSecond = rate, Speed = -10f, SpreadDegrees = 3f, Lift = -4f, LifeSeconds = 0.75f, StartHeight = 6f, StartBox = new(16f, 1f, 16f), Size = 0.016f, EndSize = 0.016f,
                StreakSeconds = 0.06f, Glows = true,
            };
            catalogue.AddTemplate("Splatter Items/" + name, rain.Build);
        }

        catalogue.AddTemplate("Splatter Items/STROKE_ENERGY", new Spray(Ice, Palette.Rose.WithAlpha(0f)) { PerSecond = 60f, Speed = 0.1f, Lift = 0f, Size = 0.15f }.Build);
        catalogue.AddTemplate(
            "Splatter Items/SWORD_SLASHES",
            new Spray(Palette.White, Palette.Sky.WithAlpha(0f))
            {
                BurstCount = 4, Speed = 0.3f, Lift = 0f, LifeSeconds = 0.35f, Size = 0.5f, EndSize = 1.3f, Sign = Signs.Ring,
            }.Build);
        catalogue.AddTemplate(
            "ai_effects/AI_EFFECT_ONLY_HIT",
            new Spray(Palette.Mustard, Palette.White.WithAlpha(0f)) { BurstCount = 6, Speed = 1f, LifeSeconds = 0.4f, Size = 0.2f, Sign = Signs.Star }.Build);
        catalogue.AddTemplate("ai_effects/AI_EFFECT_CONCRETE_HOLE", static it => it.Add<Decal>(static d =>
        {
            d.Size = new Vector3(0.3f, 0.3f, 0.3f);
            (d.Material.Texture, d.Material.Tint) = (Signs.Star, Palette.White);
        }));
        catalogue.AddTemplate("Splatter Items/FIRE_BIG_SPLATTER_DMG_TRIGGER", static it =>
        {
            // The name is the one Add makes from "FIRE_BIG", so renaming that effect must change
            // this line too.
            it.World.Spawn("Splatter Items/FIRE_BIG_SPLATTER", parent: it.Transform);
            // The box stands on the ground: its centre is 1 m up and it is 2 m high, so it spans 0
            // to 2 m.
            it.Add<BoxCollider>(static c => (c.IsTrigger, c.Center, c.Size) = (true, new(0f, 1f, 0f), new(2f, 2f, 2f)));
        });
        // Counts are per colour: with eight colours, this makes 96 pieces and the small one 32.
        catalogue.AddTemplate("Splatter Items/CONFETTI", it => Scatter(it, 12, 2.6f));
        catalogue.AddTemplate("Splatter Items/CONFETTI_SMALL", it => Scatter(it, 4, 1.8f));
        for (int i = 0; i < Paints.Length; i++)
        {
            // The delegates below run later, so they must capture these locals and not i, which
            // would by then have reached the end of the array.
            var color = Paints[i];
            // Sizes repeat in threes: 0.7, 0.95 and 1.2 m. Index 5 gives 5 % 3 = 2 and so 1.2 m.
            float size = 0.7f + (i % 3 * 0.25f);
            foreach (var (shape, sign) in new[] { ("SPLAT", Signs.Splat), ("ROUND", Signs.Drops) })
            {
                catalogue.AddTemplate($"paint/{shape}_{i}", it => it.Add<Decal>(d =>
                {
                    d.Size = new Vector3(size, 0.6f, size);
                    (d.Material.Texture, d.Material.Tint) = (sign, color);
                }));
            }
        }

        void Add(string name, Spray spray) => catalogue.AddTemplate($"Splatter Items/{name}_SPLATTER", spray.Build);
    }

    private static void Scatter(SceneObject it, int each, float speed)
    {
        // The parent has no burst of its own that would remove it, so it gets its own end. The 2
        // seconds must outlast the pieces' 1.3.
        it.Destroy(2f);
        foreach (var color in Paints)
        {
            // Build adds its emitter to the very object it is given when StartHeight is 0, so each
            // colour gets its own child.
            new Spray(color, color) { BurstCount = each, Speed = speed, SpreadDegrees = 70f, Lift = -4f, LifeSeconds = 1.3f, Size = 0.07f, EndSize = 0.05f, Sign = Signs.Square }
                .Build(it.AddChild("Confetti " + color));
        }
    }
}
