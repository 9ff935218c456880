/*
 * Offers buttons that raise different kinds of error, and fields for what should accompany an
 * error in the crash log: a message, a key with its value, and a user id. Each method that causes
 * an error first writes a line to the log, because nothing after the error would run. The
 * exceptions aren't caught here; they leave through the button's handler.
 */
using Engine;

namespace BobbleRally.Testing;

/// <summary>Causes errors, to test what the crash log says about them. The game goes on, unless a crash is chosen.</summary>
internal sealed class Crashlytics : TestAppScreen
{
    private TextField m_userId = null!, m_customLogMessage = null!, m_customKey = null!, m_customValue = null!;

    protected override void OnCreated() => Show(
        TestParts.Row(TestParts.Press("InvalidOperationException", ThrowInvalidOperation), TestParts.Press("ThrowNonFatalException", ThrowNonFatalException)),
        TestParts.Row(TestParts.Press("NullReferenceException", ThrowNullReference), TestParts.Press("AccessViolation", AccessViolation)),
        TestParts.Row(m_customLogMessage = TestParts.Field("Custom log message", "Message", 400), TestParts.Press("LogToCrashlytics", LogToCrashlytics)),
        TestParts.Row(
            m_customKey = TestParts.Field("Custom key", "Key", 190), m_customValue = TestParts.Field("Custom value", "Value", 198),
            TestParts.Press("LogKVMToCrashlytics", LogKVMToCrashlytics)),
        TestParts.Row(m_userId = TestParts.Field("User id", "User", 400), TestParts.Press("SetUserId", SetUserId)));

    private static void ThrowInvalidOperation()
    {
        BraskAnalytics.LogToCrashlytics("Invalid operation");
        throw new InvalidOperationException("Uncaught exception created from UI.");
    }

    /// <summary>
    /// Throws just as its neighbours do. The log line and the type of the exception tell the
    /// entries apart.
    /// </summary>
    private static void ThrowNonFatalException()
    {
        BraskAnalytics.LogToCrashlytics("Non-fatal");
        throw new ArgumentException("Test Exception");
    }

    private static void ThrowNullReference()
    {
        BraskAnalytics.LogToCrashlytics("Null Reference");
        // The exclamation mark only quiets the compiler. The variable stays null, and setting Pose
        // on it raises a real NullReferenceException.
        SceneObject nothing = null!;
        nothing.Pose = Pose.Identity;
    }

    /// <summary>Ends the program at once, without any clean-up.</summary>
    private static void AccessViolation()
    {
        BraskAnalytics.LogToCrashlytics("AccessViolation");
        // FailFast runs no finally blocks or finalizers, so the log line has to be written before
        // it.
        Environment.FailFast("A crash that was asked for.");
    }

    private void LogToCrashlytics() => BraskAnalytics.LogToCrashlytics(m_customLogMessage.Text);

    private void SetUserId() => BraskAnalytics.SetCrashlyticsUserId(m_userId.Text);

    /// <summary>
    /// Key and value go on as they were typed, without a check for empty fields.
    /// </summary>
    private void LogKVMToCrashlytics() => BraskAnalytics.LogKVMToCrashlytics(m_customKey.Text, m_customValue.Text);
}
