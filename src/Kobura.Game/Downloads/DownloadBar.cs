/*
 * Shows how many files are here and downloads the missing ones, one after another, when the button
 * or a caller starts it. The owner supplies the downloads and runs the routine. After each file,
 * FileLoaded has the owner count again and call Show, which moves the bar and hides the button
 * once nothing is missing.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Downloads;

public sealed class DownloadBar : Panel
{
    private readonly Component _owner;
    private readonly Label _text = new("") { Name = "downloaded", Bold = true };
    private readonly ProgressBar _bar = new() { Height = 10f };
    private readonly Button _start = new("Download all", null, Roles.Button, "download") { Name = "download-all" };

    public DownloadBar(Component owner)
    {
        _owner = owner;
        Role = Roles.Card;
        Padding = new Edges(16f, 12f);
        Children.Add(new Row { Gap = 14f, Children = { new Column { Gap = 6f, Grow = 1f, Children = { _text, _bar } }, _start } });
        _start.Clicked = Start;
    }

    /// <summary>One download for each missing file; its result is false if it failed.</summary>
    public required Func<IReadOnlyList<Func<Task<bool>>>> MissingDownloads { get; init; }

    /// <summary>Called after each successful download; has to call <see cref="Show"/>.</summary>
    public required Action FileLoaded { get; init; }

    public bool IsBusy { get; private set; }

    public void Start()
    {
        // A second start while busy, or one with nothing missing, does nothing.
        if (!IsBusy && _start.Visible)
        {
            _owner.StartRoutine(Fetch());
        }
    }

    public void Show(int here, int all)
    {
        Visible = all > 0;
        _text.Text = here == all ? $"All {all} are here" : $"{here} of {all} are here";
        // Without files the division would be by zero; 12 of 48 gives 0.25.
        _bar.Value = all == 0 ? 0f : (float)here / all;
        _start.Visible = here < all;
    }

    private IEnumerable<Wait> Fetch()
    {
        (IsBusy, _start.Enabled) = (true, false);
        bool isGood = true;
        // Each download begins only when its turn comes, as the list holds functions and not
        // running tasks.
        foreach (var fetch in MissingDownloads())
        {
            var fetched = fetch();
            yield return Wait.For(fetched);
            // Result is read only once the task has succeeded, as reading it from a failed one
            // would throw.
            isGood = fetched is { IsCompletedSuccessfully: true, Result: true };
            if (!isGood)
            {
                break;
            }

            FileLoaded();
        }

        (IsBusy, _start.Enabled) = (false, true);
        if (isGood)
        {
            AudioManagerArchive.Instance.playImpactReputationGained();
        }
        else
        {
            AudioManagerArchive.Instance.playEffectError();
            _owner.World.Interface.Notice("The download stopped. What has come stays; try again later.", Roles.Failure);
        }
    }
}
