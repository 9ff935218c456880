using System.Data.Common;
using System.Globalization;
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Storage;

/// <summary>
/// One piece of work in the database, all or nothing. Statements are interpolated texts, and whatever is interpolated travels beside the
/// statement as a value: no name of a player can become part of it.
/// </summary>
public sealed class Session(DbConnection connection)
{
    // By the text between the values: the same line of code always gives the same text.
    private readonly Dictionary<string, DbCommand> m_commands = [];

    private List<Push>? m_pushes;

    public DbTransaction? Transaction { get; set; }

    /// <returns>How many rows it has changed.</returns>
    public int Run(FormattableString statement) => Prepare(statement).ExecuteNonQuery();

    public List<T> All<T>(FormattableString query, Func<DbDataReader, T> read)
    {
        var rows = new List<T>();
        Each(query, row => rows.Add(read(row)));
        return rows;
    }

    /// <summary>For more rows than there is memory.</summary>
    public void Each(FormattableString query, Action<DbDataReader> read)
    {
        using var reader = Prepare(query).ExecuteReader();
        while (reader.Read()) read(reader);
    }

    /// <returns>The first row, or the default when there is none.</returns>
    public T? First<T>(FormattableString query, Func<DbDataReader, T> read)
    {
        using var reader = Prepare(query).ExecuteReader();
        return reader.Read() ? read(reader) : default;
    }

    public bool Any(FormattableString query) => First(query, _ => true);

    public string? Text(FormattableString query) => First(query, row => row.IsDBNull(0) ? null : row.GetString(0));

    public long Sum(FormattableString query) =>
        First(query, row => row.IsDBNull(0) ? 0 : Convert.ToInt64(row.GetValue(0), CultureInfo.InvariantCulture));

    /// <summary>Sends news to the player when this work is done, whichever instance of the service the player is connected to.</summary>
    /// <param name="kind">What the news is about, for games that want to tell it apart.</param>
    public void Tell(string player, string kind, JsonObject data) => (m_pushes ??= []).Add(new Push(player, new JsonObject
    {
        [MessageField.k_class] = RequestKind.k_news,
        [MessageField.k_extCode] = kind,
        [MessageField.k_messageId] = Guid.NewGuid().ToString("N"),
        [MessageField.k_notification] = false,
        [MessageField.k_data] = data,
    }.ToJsonString()));

    internal IReadOnlyList<Push> TakePushes()
    {
        IReadOnlyList<Push> pushes = m_pushes ?? [];
        m_pushes = null;
        return pushes;
    }

    private DbCommand Prepare(FormattableString statement)
    {
        if (!m_commands.TryGetValue(statement.Format, out var command)) m_commands[statement.Format] = command = Create(statement);
        command.Transaction = Transaction;
        for (int i = 0; i < statement.ArgumentCount; i++) command.Parameters[i].Value = statement.GetArgument(i) ?? DBNull.Value;
        return command;
    }

    private DbCommand Create(FormattableString statement)
    {
        var command = connection.CreateCommand();
        var names = new object[statement.ArgumentCount];
        for (int i = 0; i < names.Length; i++)
        {
            var parameter = command.CreateParameter();
            parameter.ParameterName = $"p{i}";
            command.Parameters.Add(parameter);
            names[i] = $"@p{i}";
        }
        command.CommandText = string.Format(CultureInfo.InvariantCulture, statement.Format, names);
        return command;
    }
}

/// <summary>A message that the service sends of its own accord.</summary>
public readonly record struct Push(string Player, string Message);
