/*
 * Joins the visible parts of a worn thing into one mesh with a section for each material. Of
 * builds the parts as temporary objects in the world, collects their meshes, coats and matrices,
 * and destroys the objects again. ToMesh later works from that collected list alone, and its
 * sections follow the order of Materials. Callers therefore need to pass Materials or
 * OutlinedMaterials along in that same order.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Handmade;

/// <summary>The visible parts of a worn thing as one mesh, as rooms can have many things with many parts.</summary>
internal sealed class JoinedParts
{
    // On the back, parts farther ahead would stick out in front of the body.
    private const float MostBackZ = -0.04f;

    /// <summary>
    /// Limits the distance to the far side of a piece, taken as its centre's distance plus half its
    /// diagonal. A centre at 1.2 with a diagonal of 0.8 gives 1.6, so that piece is left out.
    /// </summary>
    private const float MostMetresFromBone = 1.5f;

    /// <summary>
    /// Material is an index into Materials, so entries there must not be moved or removed.
    /// </summary>
    private readonly List<(Mesh Mesh, MeshPart Part, PartSurfaces.Coat Coat, Matrix4x4 To, int Material)> _pieces = [];

    /// <summary>
    /// Covers only the pieces that were kept. It stays null if there are none, and DiagonalMetres
    /// is then 0.
    /// </summary>
    private Bounds? _bounds;

    private JoinedParts()
    {
    }

    public List<Material> Materials { get; } = [];

    public float DiagonalMetres => _bounds?.Size.Length() ?? 0f;

    /// <summary>
    /// Copies, so that the outline doesn't appear on other objects that use the same materials. The
    /// list is made at the first reading and then kept, so it must not be read before Of has
    /// finished.
    /// </summary>
    public IReadOnlyList<Material> OutlinedMaterials => field ??= Materials.ConvertAll(static m =>
    {
        var worn = m.Copy();
        worn.Outline = WornTemplates.OutlineMetres;
        return worn;
    });

    public static JoinedParts Of(World world, HandmadeThing thing, HandmadeThing.Place place)
    {
        var (all, bone) = (new JoinedParts(), world.Create("bone"));
        var whole = world.Create("thing", bone.Transform);
        (whole.Transform.LocalPosition, whole.Transform.LocalRotation, whole.Transform.LocalScale) = (place.pos.ToVector(),
            Angles.ToRotation(place.rot.ToVector()), place.scale.ToVector());
        foreach (var part in thing.item.jsonUserGeneratedItemList)
        {
            PartObjects.Make(part, whole.Transform, place.isTinted ? PartObjects.WearableColor(place.color) : null, isJoined: true);
        }

        // Maps renderers to their coats. A renderer that isn't in it gets the default coat below,
        // with neither colour nor pattern.
        var coats = whole.AllBelow<PartSurfaces>().SelectMany(static s => s.JoinedCoats).ToDictionary();
        foreach (var renderer in whole.AllBelow<MeshRenderer>().Where(static r => r.Object.Active && r.Mesh is { IsSkinned: false, Indices.Length: > 0 }))
        {
            var (at, bounds) = (renderer.Transform.WorldMatrix, renderer.WorldBounds);
            // On the back, the centre of the bounds decides, so a piece may still reach a little
            // past the limit.
            if ((place.node != HandmadeThing.Back || bounds.Center.Z < MostBackZ) && bounds.Center.Length() + (bounds.Size.Length() / 2f) < MostMetresFromBone)
            {
                all._bounds = all._bounds?.Join(bounds) ?? bounds;
                all.Add(renderer, coats.GetValueOrDefault(renderer), at);
            }
        }

        // Only now, as the matrices and bounds above are read from the living objects.
        bone.Destroy();
        return all;
    }

    /// <summary>Can run on any thread.</summary>
    public Mesh ToMesh(string name)
    {
        var (all, parts) = (new Surface(), new List<MeshPart>());
        // Going material by material puts all triangles of one material in a row, as a MeshPart is
        // a start and a count of indices.
        for (int material = 0; material < Materials.Count; material++)
        {
            int start = all.Indices.Count;
            foreach (var (mesh, part, coat, to, _) in _pieces.Where(p => p.Material == material))
            {
                // The edge of a cube with the same diagonal, after scaling: an unscaled cube of
                // 0.2 has a diagonal of about 0.346, and dividing by the root of 3 gives 0.2
                // again.
                float size = Vector3.TransformNormal(mesh.Bounds.Size, to).Length() / MathF.Sqrt(3f);
                // A pattern without a colour needs white beneath it. With neither, the mesh keeps
                // its own colours.
                var color = coat.Color ?? (coat.Pattern is null ? null : Color.White);
                var thinned = PartThinning.Thin(color is null ? mesh : Dye.DyedCopy(mesh, color, isPatterned: false, isMirrored: false), part, size);
                if (coat.Pattern is not null)
                {
                    // Patterns are added last: they split the triangles, and the mesh can't be simplified afterwards.
                    var patterned = Dye.DyedCopy(thinned.ToMesh(), null, isPatterned: true, isMirrored: false);
                    thinned = Surface.Of(patterned, patterned.Parts[0]);
                }

                // The matrix is applied last, so dyeing and thinning work in the mesh's own
                // coordinates.
                all.Add(thinned, to);
            }

            parts.Add(new MeshPart(start, all.Indices.Count - start));
        }

        return all.ToMesh(name, [.. parts]);
    }

    private void Add(MeshRenderer renderer, PartSurfaces.Coat coat, Matrix4x4 at)
    {
        for (int i = 0; i < renderer.Mesh!.Parts.Count; i++)
        {
            // If there are fewer materials than parts, the last one serves for the rest: three
            // parts with two materials use 0, 1 and 1.
            var material = renderer.Materials[Math.Min(i, renderer.Materials.Count - 1)];
            int known = Materials.IndexOf(material);
            // Empty parts are skipped before their material is listed, so they don't add a section
            // without triangles.
            if (renderer.Mesh.Parts[i].Count > 0)
            {
                // A new material gets the index it is about to have, so this must come before
                // adding it. With two materials listed, the third gets 2.
                _pieces.Add((renderer.Mesh, renderer.Mesh.Parts[i], coat, at, known < 0 ? Materials.Count : known));
                if (known < 0)
                {
                    Materials.Add(material);
                }
            }
        }
    }
}
