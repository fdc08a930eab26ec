using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The whole reply is the copy of the save game as it came, or "empty". Field: before, "1" for the copy before the last one.</summary>
[ReadsOnly]
[Large]
public sealed class LoadBackup(Backups backups) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        await backups.Of(ask.Player, ask.Edition, isBefore: ask.Optional("before") == "1").Select(static b => b.Payload).SingleOrDefaultAsync()
            ?? "empty";
}
