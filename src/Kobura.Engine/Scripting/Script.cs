/*
 * Pairs compiled code with its origin for log messages; null code means compiling failed.
 */
using Lua.Runtime;

namespace Kobura.Engine;

public sealed class Script
{
    internal Script(string from, LuaClosure? code) => (Origin, Code) = (from, code);

    public string Origin { get; }

    public bool IsFaulty => Code is null;

    internal LuaClosure? Code { get; }
}
