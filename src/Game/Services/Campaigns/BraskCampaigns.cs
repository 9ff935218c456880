using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// Messages to players. There is no source for them yet: a future one listens to <see cref="FetchCampaigns"/> and hands them to <see cref="Hold"/>.
/// </summary>
public sealed class BraskCampaigns : BraskCloudServices<BraskCampaigns>
{
    private const int k_secondsInHour = 3600;

    private readonly List<Campaign> m_campaigns = [];
    private Routine? m_refresh;

    /// <summary>It is time to look for new campaigns.</summary>
    public event Action? FetchCampaigns;

    /// <summary>Gives all current campaigns.</summary>
    public event Action<IReadOnlyList<Campaign>>? CampaignsUpdated;

    /// <summary>The hours between two looks, at least one.</summary>
    public int RefreshTimeHours { get; set => field = Math.Max(value, 1); } = 1;

    public IReadOnlyList<Campaign> AllCampaigns => m_campaigns;
    public bool HasAnyCampaigns => m_campaigns.Count > 0;
    public int NumberOfCampaigns => m_campaigns.Count;
    [ForPhones] public List<Campaign> InboxCampaigns => m_campaigns.FindAll(campaign => campaign.Intent == Campaign.IntentType.InboxMessage);
    [ForPhones] public List<Campaign> InterstitialCampaigns => m_campaigns.FindAll(campaign => campaign.Intent == Campaign.IntentType.Interstitial);

    /// <summary>Looks for new campaigns now, and from then on again at the usual interval.</summary>
    public void ForceRefresh()
    {
        m_refresh?.Stop();
        m_refresh = Run(Refresh());
    }

    /// <summary>Replaces all earlier campaigns.</summary>
    public void Hold(IEnumerable<CampaignData> campaigns)
    {
        foreach (var campaign in m_campaigns) campaign.Owner.Destroy();
        m_campaigns.Clear();
        foreach (var data in campaigns)
        {
            var campaign = World.Create(data.Name, Owner).Add<Campaign>();
            campaign.SetCampaignData(data);
            m_campaigns.Add(campaign);
        }
        CampaignsUpdated?.Invoke(m_campaigns);
    }

    protected override void OnStarted() => ForceRefresh();

    private IEnumerator Refresh()
    {
        for (; ; )
        {
            FetchCampaigns?.Invoke();
            yield return Wait.RealSeconds(RefreshTimeHours * k_secondsInHour);
        }
    }
}
