using System.Globalization;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// The dials of a movement over time. A row of text is a time in seconds and what it sets, such as
/// <c>0.4  chest 10 0 0, armR 90 20 0, smile 1</c>. A name that ends with R or L sets one side, any other both. A name without
/// numbers, or with "rest", gets the value of a relaxed stand. A dial that a row doesn't name keeps moving towards the next row
/// that names it, so that limbs can follow late.
/// </summary>
internal sealed class MovementCurves
{
    private readonly SortedList<float, Vector3>?[,] _keys = new SortedList<float, Vector3>?[Dials.Count, 2];
    private readonly Dictionary<string, SortedList<float, Vector3>> _face = [];
    private readonly Curve?[,] _curves = new Curve?[Dials.Count, 2];

    // For arms and legs of each side: 1 where the hand or foot is led to a place, 0 where the limb swings.
    private readonly SortedList<float, Vector3>[,] _led = { { [], [] }, { [], [] } };
    private readonly Curve[,] _ledCurves = new Curve[2, 2];

    public IEnumerable<(string Name, SortedList<float, Vector3> Keys)> Face => _face.Select(f => (f.Key, f.Value));

    public void Read(string rows)
    {
        foreach (string row in rows.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            int space = row.IndexOf(' ');
            float time = Number(row[..space]);
            foreach (string part in row[space..].Split(',', StringSplitOptions.TrimEntries))
            {
                string[] words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                float[] numbers = words.Skip(1).Where(static w => w != "rest").Select(Number).Append(0f).Append(0f).ToArray();
                Set(words[0], time, numbers.Length == 2 ? null : new Vector3(numbers[0], numbers[1], numbers[2]));
            }
        }
    }

    /// <summary>Rows that lead the hand to a place also set arm and elbow, and rows for the arm set the elbow.</summary>
    public bool IsFree(Dial dial, int side) => _keys[(int)dial, side] is null
        && (dial is not (Dial.Arm or Dial.Elbow) || (_keys[(int)Dial.Reach, side] is null && _keys[(int)Dial.Arm, side] is null));

    public void Set(Dial dial, int side, float time, Vector3 value)
    {
        (_keys[(int)dial, side] ??= [])[time] = value;
        if (dial is Dial.Arm or Dial.Reach or Dial.Leg or Dial.Foot)
        {
            _led[dial is Dial.Arm or Dial.Reach ? 0 : 1, side][time] = new Vector3(dial is Dial.Reach or Dial.Foot ? 1f : 0f);
        }
    }

    public void AddMirrored(float half)
    {
        for (int d = 0; d < Dials.Count; d++)
        {
            bool sided = Dials.IsSided((Dial)d);
            var (right, left) = (_keys[d, 0]?.ToArray() ?? [], _keys[d, 1]?.ToArray() ?? []);
            foreach (var (time, value) in right)
            {
                Set((Dial)d, sided ? 1 : 0, time + half, Dials.Mirrored((Dial)d, value));
            }

            foreach (var (time, value) in left)
            {
                Set((Dial)d, 0, time + half, value);
            }
        }
    }

    public void MakeCurves(float length, bool loops)
    {
        for (int d = 0; d < Dials.Count; d++)
        {
            for (int side = 0; side < 2; side++)
            {
                if (_keys[d, side] is { } keys)
                {
                    _curves[d, side] = ToCurve(keys, length, loops, Dials.Resting((Dial)d));
                }
            }
        }

        for (int side = 0; side < 2; side++)
        {
            // Before the first row that moves a hand, the hand is led or swings as in that row. A foot is placed until a row swings its leg.
            var hands = _led[0, side];
            _ledCurves[0, side] = ToCurve(hands, length, loops, hands.Count > 0 ? hands.Values[0] : Vector3.Zero);
            _ledCurves[1, side] = ToCurve(_led[1, side], length, loops, Vector3.One);
        }

        foreach (var keys in _face.Values)
        {
            ToCurve(keys, length, loops, Vector3.Zero);
        }
    }

    public Vector3 At(Dial dial, int side, float time) =>
        _curves[(int)dial, side]?.At(time).AsVector3() ?? (Dials.IsFinger(dial) ? At(Dial.Fist, side, time) : Dials.Resting(dial));

    public Vector2 HandsLed(float time) => new(_ledCurves[0, 0].At(time).X, _ledCurves[0, 1].At(time).X);

    public Vector2 FeetLed(float time) => new(_ledCurves[1, 0].At(time).X, _ledCurves[1, 1].At(time).X);

    private static Curve ToCurve(SortedList<float, Vector3> keys, float length, bool loops, Vector3 resting)
    {
        keys.TryAdd(0f, resting);
        if (loops)
        {
            keys[length] = keys.Values[0];
        }

        var curve = new Curve { Loops = loops };
        foreach (var (time, value) in keys)
        {
            curve.Add(time, value.AsVector4());
        }

        return curve;
    }

    private void Set(string name, float time, Vector3? value)
    {
        int side = name[^1] switch { 'R' => 0, 'L' => 1, _ => -1 };
        string bare = side < 0 ? name : name[..^1];
        if (!Enum.TryParse<Dial>(bare, ignoreCase: true, out var dial))
        {
            if (!FaceValues.All.Contains(name))
            {
                throw new FormatException($"A body has no \"{name}\"");
            }

            var face = _face.TryGetValue(name, out var known) ? known : _face[name] = [];
            face[time] = value ?? default;
            return;
        }

        bool sided = Dials.IsSided(dial);
        for (int each = 0; each < (sided ? 2 : 1); each++)
        {
            if (!sided || side != 1 - each)
            {
                Set(dial, each, time, value ?? Dials.Resting(dial));
            }
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
