/*
 * Registers BondBook as scoped, so that it shares the scope's database context.
 */
namespace Kobura.Server.Social.Friendship;

internal sealed class FriendshipPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddScoped<BondBook>();
}
