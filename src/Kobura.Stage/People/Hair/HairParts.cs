/*
 * Adds one part of a hair style to a surface and binds it to its bones. AddTo has Build choose the
 * shape by the part's kind: locks follow the cap's form, while the other kinds grow from the place
 * and direction that Root computes. A part with "both" above zero is built a second time and
 * mirrored across X.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static partial class HairParts
{
    private static readonly Vector3 HeadMiddle = new(0f, 1.235f, 0f);

    // The hair's colour is multiplied by this, so a tie is darker and fits every hair.
    private static readonly Color TieColor = Color.FromHex("#6E5A6A");

    public static void AddTo(Surface hair, HairPart part, Loft form, Detail detail, HairBones bones)
    {
        Build(hair, part, form, detail);
        // Bound before the mirrored side is added, so this side's bones are never worked out for
        // the other side's corners.
        hair.Bind(bones.Of(part, mirrored: false));
        if (part["both", 0f] > 0f)
        {
            var right = new Surface();
            Build(right, part, form, detail);
            hair.Add(right, Matrix4x4.CreateScale(-1f, 1f, 1f));
            hair.Bind(bones.Of(part, mirrored: true));
        }
    }

    public static (Vector3 Root, Vector3 Away) Root(HairPart part)
    {
        float height = part["height", 1.30f];
        var (sin, cos) = MathF.SinCos(part["around", 0f] * MathF.Tau);
        // Shrinks the radius as the height leaves the head's middle, as on an ellipsoid. At 1.30
        // it is about 0.95, giving a radius of 0.183; beyond 0.215 above or below, the clamp puts
        // the root on the axis. An "around" of 0 faces -Z and 0.25 faces +X.
        float up = MathF.Sqrt(MathF.Max(0f, 1f - MathF.Pow((height - HeadMiddle.Y) / 0.215f, 2f)));
        var root = new Vector3(sin * 0.192f * up, height, -cos * 0.192f * up);
        return (root, Vector3.Normalize(root - HeadMiddle));
    }

    public static float Length(HairPart part) => part["length", part.Kind == "tail" ? 0.32f : part.Kind == "braid" ? 0.34f : 0.30f];

    private static void Build(Surface hair, HairPart part, Loft form, Detail detail)
    {
        var (root, away) = Root(part);
        // A kind not listed here adds nothing.
        switch (part.Kind)
        {
            case "locks":
                foreach (var hairLock in HairGroup.On(form, part))
                {
                    hairLock.AddTo(hair, form, detail);
                }

                break;
            case "tail":
                Tail(hair, part, detail, root, away);
                break;
            case "bun":
                Bun(hair, part, detail, root, away);
                break;
            case "braid":
                Braid(hair, part, detail, root, away);
                break;
            case "curl":
                Curl(hair, part, detail, root, away);
                break;
            case "sprig":
                Sprig(hair, part, detail, root, away);
                break;
        }
    }
}
