/*
 * Times the rest after a defeat and shows it as a bar that fills. Begin starts the count, OnFrame
 * runs it down, and IsOver is true from zero on.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>The rest that a player needs after defeating somebody, before the next blow.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Pause : AvatarPart
{
    private const float RestSeconds = 40f / 11f;

    private readonly ProgressBar _gauge = new() { Name = "pause", Width = 120f, Anchor = Anchor.Bottom, Margin = new Edges(0f, 0f, 0f, 150f), Visible = false };
    private float _left;

    public bool IsOver => _left <= 0f;

    public void Begin() => _left = RestSeconds;

    protected override void OnStart() => World.Interface.Screen<MapHud>()?.Root.Children.Add(_gauge);

    protected override void OnFrame(float seconds)
    {
        // The count goes on below zero. The gauge's value then passes 1, but by that time the
        // gauge is hidden.
        _left -= seconds;
        _gauge.Visible = _left > 0f && World.Interface.Screen<MapHud>() is { IsWhole: true };
        _gauge.Value = 1f - (_left / RestSeconds);
    }
}
