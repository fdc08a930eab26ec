/*
 * Turns an hour and the weather into the light, sky, fog and material looks of a world. Set blends
 * two neighbouring rows of Moods and writes the result to the Atmosphere. The helpers then change
 * those values in place, so their order counts: Colour applies the climate and sets the fog
 * distances anew, Wet and Snow treat the ground, Cover greys what is there by then, and LightRooms
 * tints the interiors. A further call of Set starts from the table again, so clouds and haze don't
 * pile up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

public static class TimeOfDay
{
    private const float ColdWhiteShare = 0.75f;

    /// <summary>
    /// Sorted by hour, from 0 to 24, since Set looks for the first later row. The first and the
    /// last row hold the same look, so midnight brings no jump.
    /// </summary>
    private static readonly Mood[] Moods =
    [
        new(0f, 0.35f, 0.85f, "#7F93EE", "#353A86", "#141F58", "#4656A8", "#4C5CA6", "#333F86", 1f),
        new(4.8f, 0.35f, 0.8f, "#7F93EE", "#3B4088", "#202C68", "#6F79B4", "#5A6AA4", "#55629A", 1f),
        new(6.5f, -0.86f, 0.45f, "#FFD9A8", "#CDB8D6", "#86B4E6", "#FFE0C2", "#C8D8A8", "#F5DDCB", 0f),
        new(9f, -0.5f, 0.75f, "#FFF1D6", "#D9CEE6", "#7DBCEF", "#E8F4FB", "#C6DEAE", "#DFEDF6", 0f),
        new(13f, 0.07f, 1f, "#FFF8EA", "#DDD4EA", "#76B9F0", "#E2F2FC", "#C6DEAE", "#DCECF8", 0f),
        new(16.5f, 0.57f, 0.65f, "#FFEFCB", "#DBCBE0", "#82B7E8", "#FBEBD3", "#C8DAA6", "#F1E6D8", 0f),
        new(18.5f, 0.86f, 0.35f, "#FFC28F", "#AE99CC", "#7C8FD2", "#FFC9A0", "#B9B98C", "#F2C3A8", 0.4f),
        new(20f, 0.35f, 0.6f, "#8D9AEA", "#42468E", "#27337A", "#8A78BE", "#5964A6", "#565C9E", 1f),
        new(24f, 0.35f, 0.85f, "#7F93EE", "#353A86", "#141F58", "#4656A8", "#4C5CA6", "#333F86", 1f),
    ];

    /// <summary>Clouds and snow go from 0 for none to 1 for the most.</summary>
    public static void Set(World world, float hour, float clouds = 0f, float snow = 0f)
    {
        // Wraps the hour into the day: -1 gives 23, 25 gives 1 and 24 gives 0. So the search below
        // finds a row from the second to the last, and next - 1 exists.
        hour = ((hour % 24f) + 24f) % 24f;
        world.Get<HourOfDay>().Now = hour;
        int next = Array.FindIndex(Moods, m => m.Hour > hour);
        var (a, b) = (Moods[next - 1], Moods[next]);
        // At 11, between the rows for 9 and 13, t is 0.5 and the sun's position is -0.5 + 0.57 ×
        // 0.5 = -0.215.
        float t = (hour - a.Hour) / (b.Hour - a.Hour);
        var sky = world.Get<Atmosphere>();
        float way = a.SunPosition + ((b.SunPosition - a.SunPosition) * t);
        float height = a.Height + ((b.Height - a.Height) * t);
        // The light points away from the sun, hence the negative height. The x part comes to 0.75
        // × way - 0.25, so -0.86 gives about -0.9 and 0.86 about 0.4.
        sky.SunDirection = Vector3.Normalize(new Vector3(-0.75f * -way - 0.25f, -height, 0.28f));
        sky.SunColor = Color.Lerp(a.Sun, b.Sun, t);
        sky.ShadowColor = Color.Lerp(a.Shade, b.Shade, t);
        sky.SkyTop = Color.Lerp(a.Top, b.Top, t);
        sky.SkyHorizon = Color.Lerp(a.Horizon, b.Horizon, t);
        sky.GroundColor = Color.Lerp(a.Ground, b.Ground, t);
        sky.FogColor = Color.Lerp(a.Fog, b.Fog, t);
        sky.Night = a.Night + ((b.Night - a.Night) * t);
        var climate = world.Live<ClimateZone>().Count > 0 ? ((ClimateZone)world.Live<ClimateZone>()[0]).Climate : Climate.Mild;
        Colour(sky, climate);
        // Snow has to follow Wet, because both set the wetness of paving and airy surfaces, and
        // Wet writes 0 when it snows. A climate with snow gets neither rain nor added snow here.
        Wet(sky, climate.HasSnow || snow > 0f ? 0f : clouds);
        Snow(sky, climate.HasSnow ? 0f : snow);
        Cover(sky, clouds);
        bool areDark = sky.Night > 0.5f && world.Live<DarkRooms>().Count > 0;
        sky.SunColor = Color.Lerp(sky.SunColor, sky.ShadowColor, areDark ? 0.85f : 0f);
        LightRooms(sky, areDark);

        var moon = Palette.Moonlight with { A = areDark ? (byte)(130f * sky.Night) : (byte)0 };
        sky.SetLook(Finish.Moonlight.Material(), moon);
        // The alpha is 95 on a clear day and 47 under clouds of 0.5, which have to stay from 0 to
        // 1 for the cast to a byte.
        sky.SetLook(Finish.Sunlight.Material(), areDark ? moon : sky.SunColor with { A = (byte)(95f * (1f - sky.Night) * (1f - clouds)) });

        sky.SetLook(Finish.Pane.Material(), Color.Lerp(Color.White, Color.FromHex("#6C76A6"), sky.Night));
    }

    internal static void LightRooms(Atmosphere sky, bool areDark)
    {
        var tint = areDark ? Color.FromHex("#D9DAEA") : Color.Lerp(Color.FromHex("#FFF6EC"), Color.FromHex("#F7DDB6"), sky.Night);
        foreach (var finish in (ReadOnlySpan<Finish>)[Finish.Inner, Finish.Boards, Finish.Linoleum])
        {
            sky.SetLook(finish.Material(), tint, areDark ? Shading.Toon : Shading.Unlit);
        }

        sky.SetLook(Finish.Glow.Material(), areDark ? Color.FromHex("#EDE6E0") : Color.White);
        sky.SetLook(Finish.Bulb.Material(), areDark ? Color.FromHex("#4E568F") : Color.White);
    }

    private static void Cover(Atmosphere sky, float clouds)
    {
        clouds = MathF.Min(1f, clouds * 1.4f);
        var grey = Color.Lerp(Color.FromHex("#A9B4C4"), Color.FromHex("#39425F"), sky.Night);
        // Read before ShadowColor changes below. Sun and shadow both move towards this colour,
        // which takes the contrast out of the light.
        var even = Color.Lerp(Color.FromHex("#CBD0DC"), sky.ShadowColor, sky.Night);
        sky.SunColor = Color.Lerp(sky.SunColor, even, clouds * 0.92f);
        sky.ShadowColor = Color.Lerp(sky.ShadowColor, even, clouds * 0.78f);
        sky.SkyTop = Color.Lerp(sky.SkyTop, grey, clouds * 0.96f);
        sky.SkyHorizon = Color.Lerp(sky.SkyHorizon, Color.Lerp(grey, Color.White, 0.25f * (1f - sky.Night)), clouds * 0.96f);
        sky.FogColor = Color.Lerp(sky.FogColor, grey, clouds * 0.7f);
        (sky.FogStartMetres, sky.FogEndMetres) = (sky.FogStartMetres * (1f - (0.65f * clouds)), sky.FogEndMetres * (1f - (0.5f * clouds)));
        sky.CloudShare = 0.45f + (0.55f * clouds);
        sky.ShadowStrength = 1f - (0.76f * clouds);
    }

    private static void Wet(Atmosphere sky, float rain)
    {
        rain = MathF.Min(1f, rain * 1.4f);
        foreach (var (finish, tint) in (ReadOnlySpan<(Finish, string)>)[(Finish.Paving, "#B4ADB0"), (Finish.Airy, "#B8AFAE")])
        {
            sky.SetLook(finish.Material(), Color.Lerp(Color.White, Color.FromHex(tint), rain), wetness: rain);
        }
    }

    /// <summary>Snow is a negative wetness.</summary>
    private static void Snow(Atmosphere sky, float snow)
    {
        if (snow > 0f)
        {
            foreach (var finish in (ReadOnlySpan<Finish>)[Finish.Paving, Finish.Airy, Finish.Meadow])
            {
                sky.SetLook(finish.Material(), Color.White, wetness: -0.8f * snow);
            }
        }
        else
        {
            // Wet has already reset the other two surfaces in the same call; only the meadow could
            // still hold snow.
            sky.SetLook(Finish.Meadow.Material(), Color.White);
        }
    }

    private static void Colour(Atmosphere sky, Climate climate)
    {
        (sky.FogStartMetres, sky.FogEndMetres) = (climate.FogStartMetres, climate.FogEndMetres);

        sky.SunColor = Multiply(Color.Lerp(sky.SunColor, Color.White, climate.HasSnow ? ColdWhiteShare * (1f - sky.Night) : 0f), climate.SunColor);
        sky.FogColor = Multiply(sky.FogColor, climate.HazeColor);
        sky.SkyHorizon = Multiply(sky.SkyHorizon, climate.HazeColor);

        // A climate's ground colour replaces the mood's by day; towards night it is multiplied by
        // the mood's, which darkens it.
        sky.GroundColor = climate.GroundColor is { } ground ? Color.Lerp(ground, Multiply(ground, sky.GroundColor), sky.Night) : sky.GroundColor;
    }

    /// <summary>
    /// White leaves a colour as it is, and 128 × 128 / 255 gives 64. The alpha is that of the first
    /// colour.
    /// </summary>
    private static Color Multiply(Color a, Color b) => new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), a.A);

    private sealed class Mood(
        float hour, float way, float height, string sun, string shade, string top, string horizon, string ground, string fog, float night)
    {
        public float Hour { get; } = hour;

        /// <summary>From -1 in the east to 1 in the west. At night, this is the position of the moon.</summary>
        public float SunPosition { get; } = way;

        public float Height { get; } = height;

        public Color Sun { get; } = Color.FromHex(sun);

        public Color Shade { get; } = Color.FromHex(shade);

        public Color Top { get; } = Color.FromHex(top);

        public Color Horizon { get; } = Color.FromHex(horizon);

        public Color Ground { get; } = Color.FromHex(ground);

        public Color Fog { get; } = Color.FromHex(fog);

        public float Night { get; } = night;
    }
}
