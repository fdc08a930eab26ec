namespace Kobura.Server.Web;

/// <summary>
/// The reply can have millions of letters, or a password is worked on, or lands are compared, or all that somebody has said. Few such are made at a time, or
/// they would fill the memory and keep everybody waiting.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SlowAttribute : Attribute;
