using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>What a guest is building where no host keeps it. If the game can't end properly, the next start gives it to them.</summary>
[PartOf(Home.Game)]
public sealed class GuestsDraft : Manager<GuestsDraft>
{
    private const string Folder = "guests-work", Things = "things", Land = "land";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private readonly SaveSlots<WorldRecord> _things = new(Folder);
    private Task _writing = Task.CompletedTask;

    /// <summary>Null once somebody has them.</summary>
    public void Write(WorldRecord? things) => Change(Things, things is null ? null : () => _things.Keep(Things, things));

    public void Write(Func<string>? land) => Change(Land, land is null ? null : () => GameState.Storage.TryWriteText($"{Folder}/{Land}", land()));

    protected override void OnWake()
    {
        base.OnWake();
        if (_things.Load(Things) is { } things)
        {
            GuestsWork.Keep(World, things, static name => $"What you have built there is kept as \"{name}\"");
            Write(things: null);
        }

        if (GameState.Storage.ReadText($"{Folder}/{Land}") is { } land)
        {
            WaitingLands.Add(land);
            Write(land: null);
        }
    }

    protected override void OnDestroy() => _writing.Wait();

    /// <summary>One after the other, beside the game: large ones take a while.</summary>
    private void Change(string name, Action? write) => _writing = _writing.ContinueWith(
        _ =>
        {
            if (write is not null)
            {
                write();
            }
            else
            {
                PlayerFiles.TryDelete($"{Folder}/{name}");
            }
        },
        TaskScheduler.Default);
}
