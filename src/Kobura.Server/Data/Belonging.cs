using System.Linq.Expressions;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

internal static class Belonging
{
    /// <summary>Makes the database delete the record together with the account that it belongs to.</summary>
    public static void BelongsToPlayer<T>(this EntityTypeBuilder<T> record, Expression<Func<T, object?>> playerId)
        where T : class => record.HasOne<Player>().WithMany().HasForeignKey(playerId);
}
