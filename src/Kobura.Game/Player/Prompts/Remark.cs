using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>A short text beside an animal or thing, for players who stop there.</summary>
public sealed class Remark : Component
{
    private const string Tag = "Remark", Untagged = "Untagged";

    private const double Shown = 6d, Away = 15d, Rest = 240d;

    [Listed]
    private static readonly Prompt Shows = new(
        Tag, static (_, thing) => thing.Get<Remark>()!.Read(),
        static (_, thing) => thing.Get<Remark>()!.Offer?.Act())
    {
        Height = 0.25f,
        Acts = static thing => thing.Get<Remark>() is { Offer: not null },
        Extra = static thing => thing.Get<Remark>() is { Offer: not null } it ? TranslationManager.Instance.Say(it.Text) : "",
    };

    private double _first = double.NegativeInfinity, _last = double.NegativeInfinity;

    public (string Label, Action Act)? Offer { get; set; }

    public string Text
    {
        get;
        set
        {
            (_first, _last) = field == value ? (_first, _last) : (double.NegativeInfinity, double.NegativeInfinity);
            field = value;
        }
    } = "";

    /// <summary>A thing with another use, such as in a quest, keeps its own tag.</summary>
    protected override void OnWake() => Object.Tag = Object.Tag == Untagged ? Tag : Object.Tag;

    private string Read()
    {
        // Nothing shows for sitting people and riders, nor for players who aim and need a free view.
        if (!Engagements.OwnCan(Bars.Posture | Bars.Talking) || Avatar.Own(World)?.Object.Get<Hands>() is { LookAhead: true })
        {
            return "";
        }

        if (Offer is { } offer)
        {
            return Handling.IsOwnBusy ? "" : offer.Label;
        }

        double now = World.Time.Now;
        if (now - _last > Away)
        {
            if (Avatar.Own(World)?.Object.Get<CharacterBody>() is { Walk.X: not 0f } or { Walk.Z: not 0f }
                || World.All<Remark>().Any(r => r.Text == Text && now - r._first < Rest))
            {
                return "";
            }

            _first = now;
        }

        _last = now;
        return now - _first < Shown ? Text : "";
    }
}
