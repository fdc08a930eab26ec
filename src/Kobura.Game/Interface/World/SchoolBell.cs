using Kobura.Engine;
using Kobura.Game.Places;

namespace Kobura.Game.Interface;

/// <summary>The bell in the clock tower: it rings when lessons begin and end, and the whole town hears it.</summary>
public sealed class SchoolBell : Component
{
    private const float Heard = 220f;

    // From the first lesson to the last one, with the long break at noon.
    private static readonly float[] Rings = [8f, 10f, 12f, 13f, 15f];

    private float _hour;

    protected override void OnStart() => _hour = SchoolClock.Instance.Hour;

    protected override void OnFrame(float seconds)
    {
        // Somebody may have put the clock forward by hours: then nothing rings.
        float hour = SchoolClock.Instance.Hour;
        if (hour - _hour < 0.5f && Rings.Any(ring => ring > _hour && ring <= hour))
        {
            World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds["school_bell"], range: Heard, group: SoundGroup.Bells);
        }

        _hour = hour;
    }
}
