/*
 * Each frame checks, in the swing's own space, whether the local player sits on the negative X
 * side while the camera looks from the positive side, and swaps the materials of the meshes below
 * only when the answer changes.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

/// <summary>Makes the legs of a swing transparent while they stand between the camera and the player on the swing.</summary>
internal sealed class SwingLegs : Component
{
    private const float FrameWidthMetres = 2.6f, MostSwingMetres = 1.4f;

    private static readonly Material Clear = new("clear legs") { Transparent = true, Tint = Color.FromHex("#FFFFFF40") };

    private bool _isClear;

    protected override void OnFrame(float seconds)
    {
        bool isClear = Avatar.Own(World)?.Object is { } own && own.Get<Sitter>()?.IsSeated == true
            && Transform.InversePoint(own.Transform.Position) is { X: < 0f and > -FrameWidthMetres, Z: < MostSwingMetres and > -MostSwingMetres }
            && UIOptions.Instance.mainCamera1 is { } eye && Transform.InversePoint(eye.Transform.Position).X > 0f;
        if (_isClear != isClear)
        {
            _isClear = isClear;
            foreach (var part in Object.AllBelow<MeshRenderer>())
            {
                // Turning solid again sets the matte finish, not a remembered material, so the
                // legs have to be built with that finish.
                part.Material = isClear ? Clear : Finish.Matte.Material();
            }
        }
    }
}
