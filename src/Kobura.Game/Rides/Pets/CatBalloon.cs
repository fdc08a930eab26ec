using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>The balloon above a cat. It is hidden while the camera is nearer to it than to the player.</summary>
internal sealed class CatBalloon : Component
{
    private const float ReappearMarginMetres = 0.3f;

    private static readonly Vector3 BalloonMiddle = new(0f, 2.05f, 0f), PlayerEyes = new(0f, 1.2f, 0f);

    private bool _isHidden;

    protected override void OnLateFrame(float seconds)
    {
        if (World.First<FollowCamera>() is not { } view || Avatar.Own(World) is not { } player)
        {
            return;
        }

        var eye = view.Transform.Position;
        float room = Vector3.Distance(eye, Transform.Position + BalloonMiddle) - Vector3.Distance(eye, player.Transform.Position + PlayerEyes);
        if (_isHidden != room < (_isHidden ? ReappearMarginMetres : 0f))
        {
            _isHidden = !_isHidden;
            Visibility.Show(Object, !_isHidden);
        }
    }
}
