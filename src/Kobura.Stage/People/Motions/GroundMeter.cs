/*
 * Measures how fast the feet of a posed person slip over the ground, so that the body's travel can
 * cancel it. Add must be called with rising times, since it compares each pose with the one
 * before.
 */
using System.Numerics;

namespace Kobura.Stage.People;

internal sealed class GroundMeter
{
    private const float MostContactHeightMetres = 0.004f;

    private readonly (Vector3 Place, bool OnHeel)?[] _lastContacts = new (Vector3, bool)?[2];
    private Vector3 _travel;
    private float _seconds;
    private float _lastTime;

    /// <summary>Metres a second that the body must travel so that its standing feet don't slide.</summary>
    public Vector3 Velocity => _seconds > 0f ? -_travel / _seconds : Vector3.Zero;

    public void Add(PersonRig rig, float time)
    {
        for (int side = 0; side < 2; side++)
        {
            var now = rig.Contact(side);
            bool stands = now.Place.Y < MostContactHeightMetres;
            // A foot that has just landed, or rolled from heel to toe, has no comparable earlier
            // place and adds nothing.
            if (stands && _lastContacts[side] is { } last && last.OnHeel == now.OnHeel)
            {
                _travel += (now.Place - last.Place) with { Y = 0f };
                _seconds += time - _lastTime;
            }

            _lastContacts[side] = stands ? now : null;
        }

        _lastTime = time;
    }
}
