using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Things.Animals;

/// <summary>What a player reads who stops beside an animal, for a moment: so much as that it needs nothing.</summary>
public sealed class AnimalRemark : Component
{
    private const string Tag = "Animal";

    // Seconds for which it can be read, and after which the player has been away.
    private const double Shown = 6d, Away = 15d;

    [Listed]
    private static readonly Prompt Remark = new(Tag, static (_, animal) => animal.Get<AnimalRemark>()!.Read(), static (_, _) => { })
    {
        Height = 0.25f,
        Acts = static _ => false,
    };

    private double _first, _last = double.NegativeInfinity;

    public string Text
    {
        get;
        set
        {
            field = value;
            _last = double.NegativeInfinity;
        }
    } = "";

    protected override void OnWake() => Object.Tag = Tag;

    private string Read()
    {
        double now = World.Time.Now;
        if (now - _last > Away)
        {
            if (Avatar.Own(World)?.Object.Get<CharacterBody>() is { Walk.X: not 0f } or { Walk.Z: not 0f })
            {
                return "";
            }

            _first = now;
        }

        _last = now;
        return now - _first < Shown ? Text : "";
    }
}
