/*
 * Swaps the meshes and materials of an object's renderers for dyed, patterned or mirrored copies.
 * Show remembers what each renderer had at first and derives each later state from that, so dyes
 * don't pile up. Meshes come from DyedCopy through a weak cache, materials from Find and then
 * Tint, which have static caches too. Objects with the same source and settings thus share copies,
 * and altering one in place would show on all its users.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

/// <summary>
/// Shows a thing in shades of one colour, with a pattern, or mirrored. Glowing and clear surfaces keep their own colours. If a thing has
/// <see cref="Finish.Painted"/> parts, all its other parts keep theirs, too.
/// </summary>
public sealed class Dye : Component
{
    private const int CacheSize = 200;

    /// <summary>
    /// Weak references let a mesh be collected once nothing shows it. Its entry stays until Find
    /// tidies up or makes the mesh anew.
    /// </summary>
    private static readonly ConcurrentDictionary<(Mesh, Color?, bool IsPatterned, bool IsMirrored), WeakReference<Mesh>> Dyed = [];
    private static readonly ConcurrentDictionary<(Material, Pattern?, ThingLook), Material> Materials = [];
    private static readonly ConcurrentDictionary<(Material, Color), Material> Tinted = [];

    // Becomes white at the lightest places of a mesh.
    private static readonly Color NeutralGrey = Color.White.Shade(1f / ShadeOf(1f));

    private static int _tidyCount = CacheSize;

    /// <summary>
    /// Filled by TryAdd, so an entry keeps the first mesh and material seen; on later calls the
    /// renderer may already carry a dyed copy.
    /// </summary>
    private readonly Dictionary<MeshRenderer, (Mesh Mesh, IReadOnlyList<Mesh> Coarser, Material Material)> _originals = [];
    private (Color? Color, Pattern? Pattern, bool IsMirrored, ThingLook Look) _shown = (null, null, false, ThingLook.Usual);

    /// <param name="isMirrored">Whether the object has a negative size, which turns its surfaces inside out.</param>
    public void Show(Color? color, Pattern? pattern, bool isMirrored, ThingLook? look = null)
    {
        look ??= ThingLook.Usual;
        if (_shown == (color, pattern, isMirrored, look))
        {
            return;
        }

        _shown = (color, pattern, isMirrored, look);
        foreach (var renderer in Object.AllBelow<MeshRenderer>())
        {
            if (renderer.Mesh is { Colors: not null, IsSkinned: false } mesh)
            {
                _originals.TryAdd(renderer, (mesh, renderer.CoarserMeshes, renderer.Material));
            }
        }

        // Asks the remembered materials, as a renderer's present one may be a tinted copy by now.
        bool hasPainted = _originals.Values.Any(static o => o.Material == Finish.Painted.Material());
        foreach (var (renderer, (mesh, coarser, material)) in _originals)
        {
            bool takes = hasPainted ? material == Finish.Painted.Material() : TakesColor(material);

            // All colours share a mesh in shades of grey, which the material tints.
            Color? shades = takes && color is not null ? NeutralGrey : null;
            Apply(renderer, mesh, material, shades, takes ? pattern : null, isMirrored, TakesColor(material) ? look : null);
            // Must follow Apply, which sets the material anew.
            renderer.Material = takes && color is { } tint ? Tint(renderer.Material, tint) : renderer.Material;

            renderer.CoarserMeshes = [.. coarser.Select(m => Find(m, shades, takes && pattern is not null, isMirrored))];
        }
    }

    private static Material Tint(Material shown, Color color)
    {
        if (!Tinted.TryGetValue((shown, color), out var tinted))
        {
            if (Tinted.Count >= CacheSize)
            {
                Tinted.Clear();
            }

            // Takes the colour as the lightest place shows it, at 0.45 + 0.6 = 1.05, and
            // multiplies it with the material's own tint: 128 with 200 gives 128 * 200 / 255 =
            // 100. Alpha stays the material's.
            var (all, lit) = (shown.Tint, color.Shade(ShadeOf(1f)));
            tinted = shown.Copy();
            tinted.Tint = new Color((byte)(all.R * lit.R / 255), (byte)(all.G * lit.G / 255), (byte)(all.B * lit.B / 255), all.A);
            Tinted[(shown, color)] = tinted;
        }

        return tinted;
    }

    internal static void Apply(MeshRenderer renderer, Mesh mesh, Material material, Color? color, Pattern? pattern, bool isMirrored, ThingLook? look = null)
    {
        renderer.Mesh = Find(mesh, color, pattern is not null, isMirrored);
        renderer.Material = Find(material, pattern, look ?? ThingLook.Usual);
    }

    internal static bool TakesColor(Material material) =>
        !material.Transparent && material.Shading is not Shading.Water && !Array.Exists([Finish.Glow, Finish.Pane, Finish.LitPane], f => f.Material() == material);

    internal static Material Find(Material own, Pattern? pattern, ThingLook look)
    {
        // Hands out the original itself, so a caller must copy it before a change, as Tint does.
        if (pattern is null && look == ThingLook.Usual)
        {
            return own;
        }

        if (!Materials.TryGetValue((own, pattern, look), out var material))
        {
            material = own.Copy();
            look.Change(material);
            if (pattern is not null)
            {
                (material.Texture, material.FromAbove, material.TextureScale) = (pattern.Texture, false, Vector2.One);
            }

            Materials[(own, pattern, look)] = material;
        }

        return material;
    }

    private static Mesh Find(Mesh own, Color? color, bool isPatterned, bool isMirrored)
    {
        if (color is null && !isPatterned && !isMirrored)
        {
            return own;
        }

        var key = (own, color, isPatterned, isMirrored);
        if (Dyed.TryGetValue(key, out var shown) && shown.TryGetTarget(out var known))
        {
            return known;
        }

        // Looks for collected meshes only at the limit, then sets that to twice what is left, but
        // at least 200: 150 survivors give 300, 80 give 200. So scans stay rare even when many
        // meshes are in use.
        if (Dyed.Count >= _tidyCount)
        {
            foreach (var gone in Dyed.Where(static d => !d.Value.TryGetTarget(out _)).Select(static d => d.Key).ToArray())
            {
                Dyed.TryRemove(gone, out _);
            }

            _tidyCount = Math.Max(CacheSize, Dyed.Count * 2);
        }

        // A pattern without a colour gets shades of white, so that the mesh's own hues don't mix
        // into it.
        var dyed = DyedCopy(own, color ?? (isPatterned ? Color.White : null), isPatterned, isMirrored);
        Dyed[key] = new(dyed);
        return dyed;
    }

    /// <summary>Can run on any thread.</summary>
    internal static Mesh DyedCopy(Mesh own, Color? color, bool isPatterned, bool isMirrored)
    {
        // Needs at least one corner colour, as Max throws on an empty array. Shades are relative
        // to the lightest corner: beside white (256), black (1) gets 0.45 + 0.6 / 256, about
        // 0.452, and white 1.05.
        float lightest = own.Colors!.Max(LightnessOf);
        var colors = color is { } c ? Array.ConvertAll(own.Colors!, o => c.Shade(ShadeOf(LightnessOf(o) / lightest)) with { A = o.A }) : own.Colors!;
        // Copied, since the swap below would otherwise turn the original's triangles. Changing
        // 0,1,2 to 1,0,2 reverses the winding, which makes up for the negative size.
        int[] indices = [.. own.Indices];
        for (int i = 0; isMirrored && i < indices.Length; i += 3)
        {
            (indices[i], indices[i + 1]) = (indices[i + 1], indices[i]);
        }

        if (!isPatterned)
        {
            return new Mesh(own.Positions, own.Normals, indices, own.Name) { TexCoords = own.TexCoords, Parts = own.Parts, Colors = colors };
        }

        // The pattern is projected on each triangle from the side that it faces most, so triangles can't share corners.
        var places = new Vector2[indices.Length];
        for (int i = 0; i < indices.Length; i += 3)
        {
            var (a, b, d) = (own.Positions[indices[i]], own.Positions[indices[i + 1]], own.Positions[indices[i + 2]]);
            // The cross product lies along the triangle's normal, so its largest part names the
            // axis faced most; Abs treats both sides alike.
            var way = Vector3.Abs(Vector3.Cross(b - a, d - a));
            for (int k = 0; k < 3; k++)
            {
                var p = own.Positions[indices[i + k]];
                // A tie goes to Y first, then to Z: (2,2,0) uses X and Z, (3,1,3) uses X and -Y.
                places[i + k] = way.Y >= way.X && way.Y >= way.Z ? new Vector2(p.X, p.Z) : way.X > way.Z ? new Vector2(p.Z, -p.Y) : new Vector2(p.X, -p.Y);
            }
        }

        // Each index gets a corner of its own, so the new indices just count up from 0; triangle
        // order and index count stay as they were.
        return new Mesh(Array.ConvertAll(indices, i => own.Positions[i]), Array.ConvertAll(indices, i => own.Normals[i]), [.. Enumerable.Range(0, indices.Length)], own.Name)
        {
            TexCoords = places,
            Parts = own.Parts,
            Colors = Array.ConvertAll(indices, i => colors[i]),
        };
    }

    /// <param name="light">Lightness of a place, relative to the thing's lightest one.</param>
    internal static float ShadeOf(float light) => 0.45f + (0.6f * light);

    /// <summary>Never 0, so that it can be a divisor.</summary>
    internal static float LightnessOf(Color c) => 1f + (c.R * 0.3f) + (c.G * 0.59f) + (c.B * 0.11f);
}
