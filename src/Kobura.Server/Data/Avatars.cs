/*
 * Finds a player's avatar or adds an empty one, which the caller must save.
 */
namespace Kobura.Server.Data;

internal static class Avatars
{
    public static async Task<Avatar> AvatarOf(this KoburaDb db, Player player) =>
        await db.Avatars.FindAsync(player.Id) ?? db.Avatars.Add(new Avatar { PlayerId = player.Id }).Entity;
}
