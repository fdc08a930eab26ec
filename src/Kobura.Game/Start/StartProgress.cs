/*
 * Shows how far the start has come, as a bar with a caption below it; Show sets both from a single
 * step.
 */
using Kobura.Engine;

namespace Kobura.Game.Start;

public sealed class StartProgress : Column
{
    private readonly ProgressBar _bar = new() { Width = 380f };
    private readonly Label _name = new("", Roles.Caption) { TextAlign = Align.Center };

    public StartProgress()
    {
        (Gap, Across) = (6f, Align.Center);
        Children.Add(_bar);
        Children.Add(_name);
    }

    /// <summary>
    /// The shares are fixed for each step, not measured: SaveGame puts the bar at 0.3 however long
    /// loading takes. Welcome has no case of its own and gets the full bar from the default.
    /// </summary>
    public void Show(StartStep step) => (_name.Text, _bar.Value) = step switch
    {
        StartStep.Start => ("Start", 0f),
        StartStep.StandBy => ("Stand by", 0.1f),
        StartStep.Unreachable => ("Please connect to the Internet", 0.15f),
        StartStep.SaveGame => ("Loading your saved game", 0.3f),
        StartStep.Updates => ("Looking for updates", 0.5f),
        StartStep.Profile => ("Loading your profile", 0.6f),
        StartStep.Account => ("Making your account", 0.8f),
        StartStep.End => ("Nearly there", 0.95f),
        _ => ("Welcome", 1f),
    };
}
