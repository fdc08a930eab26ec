namespace Kobura.Server.Web;

/// <summary>
/// The action takes or gives a save game, a picture or something else that is large. The rate limit of a device counts it as ten; others get forms of up to 256 KB.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LargeAttribute : Attribute;
