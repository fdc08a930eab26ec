/*
 * Builds nails, studded bands and armour, the latter two shaped to the wearer's cut, under names
 * such as "studs-thigh-2-l". Name fills one table of makers when the class is initialised. AddTo
 * offers each entry as a single template, while Make runs an entry for TrimmingSet, which joins
 * many into one mesh. The makers model only the right side, and Sides mirrors it for the left. The
 * kind, 1 to 4, sets a nail's length or the sign on studs and armour.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

/// <summary>Painted nails, studded bands and pieces of play armour.</summary>
internal static class TrimmingTemplates
{
    /// <summary>The thumb must be the last.</summary>
    public static readonly string[] Fingers = ["index", "middle", "ring", "pinky", "thumb"];

    public static readonly string[] LimbParts = ["arm", "forearm", "thigh", "calves"];

    private const int BallRows = 4;

    /// <summary>
    /// Indexed by kind - 1. Kind 1 has no sign, so its studs are plain balls and its armour stays
    /// bare.
    /// </summary>
    private static readonly Vector2[]?[] Signs = [null, Emblem.Star, Emblem.Heart, Emblem.Gem];

    /// <summary>
    /// Must stay below Fingers and LimbParts: static fields are set in the order of the text, and
    /// Name reads both.
    /// </summary>
    private static readonly Dictionary<string, (Func<Cut, Craft> Make, float Gloss)> All = Name();

    [CatalogueFamily("accessories-trimmings")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var (name, (make, gloss)) in All)
        {
            catalogue.AddSewn(name, (m, cut) => m.Add(make(cut)), gloss: gloss);
        }
    }

    /// <summary>
    /// Throws for a name that is not in the table, so a set must spell names exactly as Name builds
    /// them.
    /// </summary>
    public static Craft Make(string name, Cut cut) => All[name].Make(cut);

    private static Dictionary<string, (Func<Cut, Craft>, float)> Name()
    {
        var all = new Dictionary<string, (Func<Cut, Craft>, float)>();
        for (int kind = 1; kind <= 4; kind++)
        {
            // A copy for the lambdas, which run after the loop has ended. They would share the
            // loop variable itself and see its last value, 5, which is past the end of Signs.
            int form = kind;
            for (int i = 0; i < Fingers.Length; i++)
            {
                int finger = i;
                Sides($"nail-{Fingers[i]}-{kind}", Hand.Bones, _ => Nail(finger, form).Placed(Hand.HandToBody), gloss: 0.8f);
            }

            foreach (string part in LimbParts)
            {
                Func<Vector3, BoneShare> bones = IsLeg(part) ? BodyBones.Leg : BodyBones.Arm;
                Sides($"studs-{part}-{kind}", bones, cut => Studs(new Craft(), cut, part, form), gloss: 0.5f);
                Sides($"armor-{part}-{kind}", bones, cut => Armor(new Craft(), cut, part, form), gloss: 0.7f);
            }
        }

        return all;

        void Sides(string name, Func<Vector3, BoneShare> bones, Func<Cut, Craft> make, float gloss)
        {
            all[name + "-r"] = (cut => make(cut).Bind(bones), gloss);
            // Mirrors before binding, because BodyBones picks left or right by the sign of X.
            all[name + "-l"] = (cut => make(cut).Mirrored().Bind(bones), gloss);
        }
    }

    private static Craft Nail(int finger, int length)
    {
        // Kind 1 gives 0.0048 * 1.15 = 0.0055 m and kind 4 gives 0.0048 * 2.5 = 0.012 m. The
        // centre moves forward by the same reach, so a longer nail extends past the fingertip.
        float reach = 0.0048f * (0.7f + (length * 0.45f));
        // Index 4 is the thumb, whose points come from a method of its own; hence its fixed place
        // at the end of Fingers.
        var (at, end) = finger == 4
            ? (Stage.People.Fingers.OnThumb(0.8f), Stage.People.Fingers.OnThumb(1f))
            : (Stage.People.Fingers.On(finger, 0.84f), Stage.People.Fingers.On(finger, 1f));
        var way = Vector3.Normalize(end - at);
        // Degrees about Y that turn the ball's long X axis along the finger. Z is negated because
        // a positive turn about Y carries X towards -Z.
        float aside = MathF.Atan2(-way.Z, way.X) * 180f / MathF.PI;
        return new Craft().Ball(at + (way * reach) + new Vector3(0f, 0.0048f, 0f), new Vector3(reach, 0.0019f, 0.0042f), new(0f, aside, 0f), BallRows);
    }

    private static Craft Studs(Craft m, Cut cut, string part, int kind)
    {
        const int Count = 8;
        // Down is a height on the leg but a distance towards the hand on the arm, so the two bands
        // take their edges in opposite order.
        if (IsLeg(part))
        {
            OnLeg(m.Paint("#FFF6E6"), cut, Down(part) + 0.017f, Down(part) - 0.017f, 0.008f);
        }
        else
        {
            LimbThings.OnSleeve(m.Paint("#FFF6E6"), cut, Down(part) - 0.017f, Down(part) + 0.017f, 0.006f);
        }

        for (int i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Count);
            // Studs sit 10 mm off the leg and 7 mm off the arm, just beyond the band's 8 and 6 mm,
            // so that the band doesn't swallow them.
            var (at, out_) = IsLeg(part) ? AtLeg(cut, Down(part), sin, cos, 0.010f) : LimbThings.Around(cut, Down(part), sin, cos, 0.007f);
            m.Dye();
            if (Signs[kind - 1] is { } sign)
            {
                m.Plate(at, out_, 0.009f, 0.005f, sign);
            }
            else
            {
                m.Ball(at, new Vector3(0.0075f), rows: BallRows - 1);
            }
        }

        return m;
    }

    private static Craft Armor(Craft m, Cut cut, string part, int kind)
    {
        Vector3 at, out_;
        switch (part)
        {
            case "thigh":
                OnLeg(m.Paint("#3A3946"), cut, Down(part) + 0.010f, Down(part) - 0.010f, 0.006f);
                var (knee, ahead) = AtLeg(cut, Down(part), 0f, 1f, 0f);
                m.Dye(0.82f).Ball(knee, new Vector3(0.036f, 0.038f, 0.013f));
                // Narrower than the ball before it but deeper, 20 against 13 mm, so it stands out
                // through the middle of the first.
                m.Dye().Ball(knee, new Vector3(0.028f, 0.030f, 0.020f));
                (at, out_) = (knee + (ahead * 0.019f), ahead);
                break;
            case "calves":
                OnLeg(m.Dye(), cut, 0.250f, 0.112f, 0.010f);
                // The rims are 14 mm thick against the plate's 10, and overlap its upper and lower
                // edges.
                OnLeg(m.Dye(0.82f), cut, 0.254f, 0.238f, 0.014f);
                OnLeg(m.Dye(0.82f), cut, 0.124f, 0.108f, 0.014f);
                (at, out_) = AtLeg(cut, 0.185f, 0f, 1f, 0.012f);
                break;
            case "forearm":
                LimbThings.OnSleeve(m.Dye(), cut, 0.185f, 0.262f, 0.007f);
                LimbThings.OnSleeve(m.Dye(0.82f), cut, 0.181f, 0.194f, 0.010f);
                LimbThings.OnSleeve(m.Dye(0.82f), cut, 0.253f, 0.266f, 0.010f);
                (at, out_) = LimbThings.Outside(cut, 0.224f, 0.009f);
                break;
            default:
                // Runs from the lowest plate to the highest: 52, 26 and 0 mm down the arm from the
                // shoulder. Each is slightly larger than the one before.
                for (int i = 0; i < 3; i++)
                {
                    var middle = BodyBones.Shoulder + (BodyBones.RightArmDirection * (0.052f - (i * 0.026f))) + new Vector3(0.010f, 0.008f, 0f);
                    m.Dye(0.84f + (i * 0.08f))
                        .Ball(middle, new Vector3(0.046f + (i * 0.002f), 0.030f, 0.056f + (i * 0.002f)), new(0f, 0f, -HumanSkeleton.ModelledArmDegrees + 90f), 6);
                }

                (at, out_) = LimbThings.Outside(cut, 0.045f, 0.022f);
                break;
        }

        return Signs[kind - 1] is { } sign ? m.Paint("#FFE9A8").Plate(at, out_, 0.017f, 0.006f, sign) : m;
    }

    private static bool IsLeg(string part) => part is "thigh" or "calves";

    /// <summary>Metres down the arm, or above the ground on the leg. The part "thigh" is worn at the knee.</summary>
    private static float Down(string part) => part switch { "arm" => 0.085f, "forearm" => 0.225f, "thigh" => 0.292f, _ => 0.138f };

    /// <summary>
    /// Lays a band around the right leg. The first and last rings lie 3 mm inside the leg, which
    /// hides the open ends. For 0.309 to 0.275 the full thickness runs from 0.306 to 0.278; a band
    /// must be higher than 6 mm, or these rings would cross.
    /// </summary>
    private static void OnLeg(Craft m, Cut cut, float top, float low, float thick)
    {
        Ring At(float y, float more)
        {
            var leg = cut.LegHalfSize(y);
            return new(new Vector3(Cut.LegX, y, 0f), leg.X + more, leg.Y + more, leg.Y + more);
        }

        m.Skin(new Loft(At(top - 0.002f, -0.003f), At(top, thick * 0.7f), At(top - 0.003f, thick), At(low + 0.003f, thick), At(low, thick * 0.7f), At(low + 0.002f, -0.003f)), 14);
    }

    /// <summary>
    /// A point around the right leg at height y: sin 0 and cos 1 give the front, sin 1 and cos 0
    /// the side towards +X.
    /// </summary>
    private static (Vector3 At, Vector3 Out) AtLeg(Cut cut, float y, float sin, float cos, float above)
    {
        var leg = cut.LegHalfSize(y);
        return (new Vector3(Cut.LegX + (sin * (leg.X + above)), y, cos * (leg.Y + above)), Vector3.Normalize(new Vector3(sin, 0f, cos)));
    }
}
