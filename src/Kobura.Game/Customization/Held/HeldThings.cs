/*
 * Translates between the numbers in a saved look and the things on a person. Show reads a look and
 * gives Equipment the numbers for each hand and finger with a way to make the thing, which runs
 * only if the numbers differ from the last ones. Hold and PutOn write choices into a look, and
 * nothing is seen of them until the look is shown. A ring's number holds both kind and colour,
 * which RingOf takes apart.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>
/// The things in the hands and the rings on the fingers in a saved look, stored as numbers from the table "equipment". The number of a scepter
/// or ribbon is one higher in the right hand than in the left.
/// </summary>
public static class HeldThings
{
    private const int NoScepter = 48;
    private const int NoRibbon = 10;
    private const int NoRing = 1;

    /// <summary>What the person takes in hand later stays there until the look changes for that hand.</summary>
    internal static void Show(SceneObject person, EquippedKoburaTransfer worn)
    {
        var equipment = person.GetOrAdd<Equipment>();
        foreach (bool left in (bool[])[true, false])
        {
            // Takes the right hand's extra one off again, since the table has the left hand's
            // numbers: an empty right hand is saved as 49 and 11 and read as 48 and 10.
            int scepter = left ? worn.SCEPTER_L : worn.SCEPTER_R - 1;
            int ribbon = left ? worn.STROKE_L : worn.STROKE_R - 1;
            // A scepter goes before a ribbon, which is made only if no scepter came of its number.
            // If neither can be made, the place is left empty.
            equipment.PutIfChanged(left ? "LeftHand" : "RightHand", (scepter, ribbon), () => Make("AIScepters", "Scepters", scepter) ?? Ribbon(ribbon));
        }

        foreach (var finger in ActionOption.Read("equipment", "Fingers"))
        {
            int ring = Finger(worn.RINGS, finger.Key);
            equipment.PutIfChanged(finger.Key, (ring, 0), () => Ring(ring));
        }
    }

    /// <summary>
    /// Writes both numbers of the hand at once, so choosing a scepter without a ribbon clears the
    /// ribbon. The other hand keeps its numbers.
    /// </summary>
    public static void Hold(EquippedKobura worn, bool left, ActionOption? scepter, ActionOption? ribbon)
    {
        int right = left ? 0 : 1;
        int held = (scepter is null ? NoScepter : Number(scepter)) + right;
        int swung = (ribbon is null ? NoRibbon : Number(ribbon)) + right;
        (worn.SCEPTER_L, worn.STROKE_L) = left ? (held, swung) : (worn.SCEPTER_L, worn.STROKE_L);
        (worn.SCEPTER_R, worn.STROKE_R) = left ? (worn.SCEPTER_R, worn.STROKE_R) : (held, swung);
    }

    /// <summary>
    /// A kind that starts at 20 in colour 3 is saved as 23. The colour has to stay below the number
    /// of colours, or RingOf no longer finds the same ring.
    /// </summary>
    public static void PutOn(EquippedKobura worn, string finger, ActionOption? ring, int color) =>
        Finger(worn.RINGS, finger) = ring is null ? NoRing : Number(ring) + color;

    /// <summary>Kind and colour are counted from 0; kind -1 stands for no ring.</summary>
    public static (int Kind, int Color) RingAt(EquippedKobura worn, string finger) => RingOf(Finger(worn.RINGS, finger));

    /// <summary>
    /// Returns a reference into the look, so that one lookup serves both reading and writing. Any
    /// name that isn't listed ends at the left little finger.
    /// </summary>
    private static ref int Finger(Rings rings, string finger)
    {
        switch (finger)
        {
            case "R_INDEX": return ref rings.r_index;
            case "R_MIDDLE": return ref rings.r_middle;
            case "R_RING": return ref rings.r_ring;
            case "R_PINKY": return ref rings.r_pinky;
            case "L_INDEX": return ref rings.l_index;
            case "L_MIDDLE": return ref rings.l_middle;
            case "L_RING": return ref rings.l_ring;
            default: return ref rings.l_pinky;
        }
    }

    private static int Number(ActionOption option) => int.Parse(option.More[0]);

    private static ActionOption? OptionOf(string table, int number) => ActionOption.Read("equipment", table).FirstOrDefault(o => Number(o) == number);

    private static SceneObject? Make(string group, string table, int number) =>
        OptionOf(table, number) is { } option ? ResourceContainer.Instance.Make(group, option.Key) : null;

    private static SceneObject? Ribbon(int number)
    {
        var ribbon = Make("AIStrokes", "Ribbons", number);
        ribbon?.Add<RibbonTrail>();
        return ribbon;
    }

    /// <summary>
    /// Each kind takes as many numbers in a row as there are colours. With 8 colours, a kind that
    /// starts at 20 covers 20 to 27, so 23 gives colour 3. A number outside all kinds gives -1.
    /// </summary>
    private static (int Kind, int Color) RingOf(int number)
    {
        int colors = ActionOption.Read("equipment", "Colours").Count();
        var rings = ActionOption.Read("equipment", "Rings").ToList();
        int kind = rings.FindIndex(o => number >= Number(o) && number < Number(o) + colors);
        return kind < 0 ? (-1, 0) : (kind, number - Number(rings[kind]));
    }

    private static SceneObject? Ring(int number)
    {
        var (kind, chosen) = RingOf(number);
        if (kind < 0 || ResourceContainer.Instance.Make("AIRings", ActionOption.Read("equipment", "Rings").ElementAt(kind).Key) is not { } ring)
        {
            return null;
        }

        var color = Color.FromHex(ActionOption.Read("equipment", "Colours").ElementAt(chosen).More[0]);
        foreach (var part in ring.AllBelow<MeshRenderer>())
        {
            // The materials are copied before they are tinted, so the colour stays on this ring
            // and doesn't reach others that share them.
            part.Materials = [.. part.Materials.Select(static m => m.Copy())];
            part.Materials.ForEach(m => m.Tint = color);
        }

        return ring;
    }
}
