using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// All cubes that a guest has put up in somebody else's land and not taken away themselves, whatever others have done with them. When most are gone, what the
/// guest builds from then on is another land.
/// </summary>
internal sealed class GuestsLand(CubeGround ground, long me)
{
    /// <summary>So many cubes are more than a try.</summary>
    public const int Much = 40;

    /// <summary>To write down a whole land takes a moment: so many new cubes are worth it.</summary>
    private const int More = 25;

    /// <summary>So many that are gone are a loss, whatever is left: they can be the one house that there is.</summary>
    private const int MostGone = 25;

    /// <summary>Seconds in which friends may put it back, or a server that has begun anew.</summary>
    private const double Pause = 60;

    // Those that others have taken. What they put in their place isn't the guest's.
    private readonly Dictionary<long, byte> _taken = [];

    private Dictionary<long, byte> _built = [], _builtSince = [];
    private double? _takenAt;

    // What stood around when they had last built much, and all of it as a text.
    private DocumentEntry[] _around = [];
    private Func<string>? _text;

    // What of their own was there when they had come.
    private Dictionary<long, byte> _before = [];

    // How much of their own there was when it was written down last, and how much of it others have taken.
    private int _written, _gone;

    public IReadOnlyDictionary<long, byte> Built => _built;

    /// <summary>Whether so many cubes of all that somebody has built are a loss. Friends who build together change some of each other's.</summary>
    public static bool IsMuch(int gone, int all) => all >= Much && gone > Math.Min(all / 2, MostGone);

    /// <summary>Whether a cube is still there. Others may turn it.</summary>
    public static bool IsSame(byte own, byte now) => CubeKind.Of(own) is { } kind && kind == CubeKind.Of(now);

    /// <param name="told">What stands in the room by each number, or will once it hears of it: who has lost the connection goes on building.</param>
    /// <param name="isArriving">Whether that was there before the player came.</param>
    /// <param name="now">In real seconds.</param>
    public void Look(IReadOnlyDictionary<long, DocumentEntry> told, bool isArriving, double now)
    {
        var built = _takenAt is null ? _built : _builtSince;
        foreach (long number in built.Keys.Where(ground.HasTakenAway).ToArray())
        {
            built.Remove(number);
        }

        foreach (var cube in told.Values.Where(static c => !c.IsGone))
        {
            byte own = cube.Maker == me ? cube.Value[0] : ground.OwnAt(cube.Number);
            if (own > 0 && (IsSame(own, cube.Value[0]) || _taken.GetValueOrDefault(cube.Number) != own))
            {
                built[cube.Number] = own;
            }
        }

        _gone = _built.Count(c => !(told.TryGetValue(c.Key, out var there) && !there.IsGone && IsSame(c.Value, there.Value[0])));
        bool isTaken = _built.Count >= Much && _gone > _built.Count / 2;
        if (_takenAt is not { } since)
        {
            _before = isArriving ? new(_built) : _before;
            if (isTaken)
            {
                (_takenAt, _text) = (now, Write(_built));
                AddTo(_taken, _built);
            }
            else if (_built.Count >= Math.Max(Much, _written + More))
            {
                (_written, _around) = (_built.Count, ground.Standing);
                _text = Write(_built);
            }
        }
        else if (!isTaken)
        {
            AddTo(_built, _builtSince);
            (_takenAt, _builtSince) = (null, []);
        }
        else if (now - since > Pause)
        {
            WaitingLands.Add(_text!());
            (_takenAt, _built, _builtSince, _text, _written, _before) = (null, _builtSince, [], null, 0, []);
        }
    }

    /// <summary>The player has put these up, and the room never hears of it.</summary>
    public void Add(IEnumerable<DocumentEntry> unheard)
    {
        foreach (var cube in unheard.Where(static c => !c.IsGone))
        {
            (_takenAt is null ? _built : _builtSince)[cube.Number] = cube.Value[0];
        }
    }

    /// <summary>Whether the player would lose something if they went now.</summary>
    /// <param name="isKept">Whether what stands there stays.</param>
    private bool IsLost(bool isKept) => _takenAt is not null || IsMuch(_gone, _built.Count) || (!isKept && _built.Count(c => _before.GetValueOrDefault(c.Key) != c.Value) >= Much);

    /// <summary>About what the player would lose if they went now.</summary>
    public Func<string>? Lost(bool isKept) => IsLost(isKept) ? _text : null;

    /// <summary>Has what the player would lose among their own lands. False if there is nothing.</summary>
    public bool Keep(bool isKept, bool isUnwilling)
    {
        if (!IsLost(isKept) && !(isUnwilling && _built.Count >= Much))
        {
            return false;
        }

        if (_builtSince.Any(c => _built.GetValueOrDefault(c.Key, c.Value) != c.Value))
        {
            // Two lands that stood in the same place.
            WaitingLands.Add(Write(_builtSince)());
        }
        else
        {
            AddTo(_built, _builtSince);
        }

        WaitingLands.Add(Write(_built)());
        return true;
    }

    private static void AddTo(Dictionary<long, byte> cubes, Dictionary<long, byte> more)
    {
        foreach (var (number, cube) in more)
        {
            cubes[number] = cube;
        }
    }

    /// <summary>Such cubes in the land around them, on any thread and whatever is built meanwhile.</summary>
    private Func<string> Write(Dictionary<long, byte> built)
    {
        DocumentEntry[] all =
        [
            .. built.Select(static c => new DocumentEntry(c.Key, 0, [c.Value])),
            .. _around.Where(c => !built.ContainsKey(c.Number) && !_built.ContainsKey(c.Number) && !ground.HasTakenAway(c.Number)),
        ];
        return () => CubeText.Write(all.Take(DocumentKind.Cubes.Most));
    }
}
