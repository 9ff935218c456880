namespace BobbleRally.Drov;

/// <summary>A request on its way: worked on by the game's thread, waited for by another.</summary>
public sealed class Job(JobRequest request)
{
    public enum EState { IDLE, RUNNING, COMPLETE, ERROR }

    private readonly object m_gate = new();
    private bool m_wasProcessed;

    public JobRequest Request => request;

    /// <summary>None until a step has one.</summary>
    public JobResponse? Response { get; private set; }

    public EState State { get; private set; }

    public bool IsComplete => State is EState.COMPLETE or EState.ERROR;

    /// <summary>One step. A request that takes several leaves the job running.</summary>
    public void Process()
    {
        State = EState.RUNNING;
        try
        {
            var response = request.Process();
            response?.Status = JobResponse.EStatus.Success;
            Finish(response, response == null ? EState.RUNNING : EState.COMPLETE);
        }
        catch (Exception error) { Fail(error.Message); }
    }

    public void Fail(string message)
    {
        if (!IsComplete) Finish(new StringResponse(message) { Status = JobResponse.EStatus.UnhandledError }, EState.ERROR);
    }

    /// <summary>For the next step. Whether it was the last says <see cref="IsComplete"/>.</summary>
    public void Await()
    {
        lock (m_gate)
        {
            while (!m_wasProcessed) Monitor.Wait(m_gate);
            m_wasProcessed = false;
        }
    }

    private void Finish(JobResponse? response, EState state)
    {
        lock (m_gate)
        {
            Response = response;
            State = state;
            m_wasProcessed = true;
            Monitor.Pulse(m_gate);
        }
    }
}
