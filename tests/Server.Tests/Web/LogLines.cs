/*
 * Collects each log message as formatted text in a thread-safe queue, acting as both provider and
 * logger, so that all categories end up in the same queue in order.
 */
using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Kobura.ServerTests.Web;

internal sealed class LogLines : ConcurrentQueue<string>, ILogger, ILoggerProvider
{
    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<T>(T state)
        where T : notnull => null;

    public bool IsEnabled(LogLevel level) => true;

    public void Log<T>(LogLevel level, EventId id, T state, Exception? failure, Func<T, Exception?, string> format) => Enqueue(format(state, failure));

    public void Dispose()
    {
    }
}
