using Engine;

namespace BobbleRally;

/// <summary>All medals, reached or not, and on a second page the player's best time on each stage.</summary>
public sealed class UIMedalsPopup : PopupBase<UIMedalsPopup.MedalsPopupData>
{
    public const string k_name = "MedalsPopup";

    internal Toggle m_medalsTab = null!, m_recordsTab = null!;
    internal Box m_medals = null!, m_records = null!;
    internal Counter m_count = null!;

    public enum Page { Medals, Records }

    public sealed class MedalsPopupData(Page page) : PopupData
    {
        public Page Page { get; } = page;
    }

    public void OnCloseClicked() => OnBackButton();

    public void OnTabChanged(bool isOn)
    {
        m_medals.Switch(m_medalsTab.IsOn);
        m_records.Switch(!m_medalsTab.IsOn);
        var open = m_medalsTab.IsOn ? m_medalsTab : m_recordsTab;
        TitleText!.Text = open.Owner.Require<ButtonLook>().Caption!.Text.ToUpper(Localisation.Here.Culture);
    }

    protected override void OnPopupDataRecieved(MedalsPopupData popupData)
    {
        var all = Achievement.All.ToArray();
        m_count.Format = reached => $"{reached}/{all.Length}";
        m_count.Show(all.Count(static achievement => achievement.IsReached));
        MedalsLayout.ShowMedals(m_medals, all);
        MedalsLayout.ShowRecords(m_records);
        var tab = popupData.Page == Page.Medals ? m_medalsTab : m_recordsTab;
        tab.IsOn = true;
        FirstSelectedUIObject = tab;
        OnTabChanged(true);
    }
}
