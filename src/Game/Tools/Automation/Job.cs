namespace BobbleRally.Drov;

/// <summary>A request that the game's thread works on while another thread waits for the answer.</summary>
public sealed class Job(JobRequest request)
{
    public enum EState { IDLE, RUNNING, COMPLETE, ERROR }

    private readonly object m_gate = new();
    private bool m_wasProcessed;

    [ForPhones] public JobRequest Request => request;

    /// <summary>Null until the request has been answered.</summary>
    public JobResponse? Response { get; private set; }

    public EState State { get; private set; }

    public bool IsComplete => State is EState.COMPLETE or EState.ERROR;

    /// <summary>Does one step. If the request needs more steps, the job keeps running.</summary>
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

    /// <summary>Waits for the next step. <see cref="IsComplete"/> says whether it was the last.</summary>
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
